/*
 * Describes one countable thing: name, quantity, use, sprite and a button that leads to more of
 * it. The caller's values travel in an Information and are written to the view once, on opening,
 * so a quantity that changes later is not followed here. The two named windows at the end start
 * from an award instead and leave the rest to InformationOn.
 */
#include <string>

#include "configuration/ConfigurationExtensions.h"
#include "profile/items/InventoryState.h"
#include "ui/parts/AwardInformation.h"
#include "ui/screen/GearWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct MaterialView final : View {
    Text Name, Quantity, Description;
    Picture Icon;
    Button GetMore;
};
COMPONENT(MaterialView, Name, Quantity, Description, Icon, GetMore)

using framework::Localize;

// Tells what a material, or anything else that is counted, is good for.
class MaterialContext final : public MainWindow<MaterialView> {
public:
    struct Information {
        std::string Name, Description;  // keys of texts
        std::int32_t Quantity;
        std::string Icon;  // one of the materials' sprites
        framework::Action GetMore;
    };

    MaterialContext(IMainScreenCtx& main, Information information)
        : MainWindow(main, "views/gear/material"), _information(std::move(information)) {}

private:
    void OnOpen(Handle<MaterialView> view, Scope& scope) override {
        Localize(*view->Name, _information.Name);
        Localize(*view->Description, _information.Description);
        Localize(*view->Quantity, "material-quantity", _information.Quantity);
        view->Icon->SetSprite(GetMaterialSprite(Game().GameConfig().View().UI, _information.Icon));
        // Close comes first, so the window has been told to go before GetMore can open another.
        Subscribe(view->GetMore->Clicked, scope, [this] {
            Close();
            _information.GetMore();
        });
    }

    Information _information;
};

}  // namespace

Window<> MaterialWindow(IMainScreenCtx& main, std::string name, std::int32_t quantity,
                        std::string description, std::string sprite, framework::Action getMore) {
    // The braces follow the fields of Information, not the parameters: description stands before
    // quantity. Name and description are both strings, so swapping them would still compile and
    // show the wrong texts.
    return Make<MaterialContext>(
        main, MaterialContext::Information{std::move(name), std::move(description), quantity,
                                           std::move(sprite), std::move(getMore)});
}
Window<> TabletsWindow(IMainScreenCtx& main) {
    const auto& bag = main.GameCtx().MetaContext().State().Inventory();
    return InformationOn(TabletAward{bag.Tablets().Get()}, main);
}
const NamedWindow Tablets("tablets", TabletsWindow);

const NamedWindow Material("material", [](auto& main) {
    // The first configured material with a fixed count of 12, whatever the player owns. The table
    // must have an entry.
    const auto& rules = main.GameCtx().GameConfig().Logic().Items.Materials;
    return InformationOn(MaterialAward{rules.begin()->first, 12}, main);
});

}  // namespace game
