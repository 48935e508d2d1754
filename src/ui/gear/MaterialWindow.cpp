#include <string>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "profile/items/InventoryState.h"
#include "profile/items/Pocket.h"
#include "ui/window/GearWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct MaterialView final : View {
    Text Name, Quantity, Description;
    Picture Icon;
};
COMPONENT(MaterialView, Name, Quantity, Description, Icon)

using framework::Localize;

// Tells what a material, or anything else that is counted, is good for.
class MaterialContext final : public MainWindow<MaterialView> {
public:
    struct Information {
        std::string Name, Description;  // keys of texts
        std::int32_t Quantity;
        std::string Icon;  // one of the materials' sprites
    };

    MaterialContext(IMainScreenCtx& main, Information information)
        : MainWindow(main, "views/gear/material"), _information(std::move(information)) {}
    MaterialContext(IMainScreenCtx& main, const MaterialPocket& pocket)
        : MaterialContext(main, {pocket.Configuration().NameKey, pocket.Configuration().DescriptionKey,
                                 pocket.Count().Get(), pocket.Configuration().Sprite}) {}

private:
    void OnOpen(Handle<MaterialView> view, Scope&) override {
        Localize(*view->Name, _information.Name);
        Localize(*view->Description, _information.Description);
        Localize(*view->Quantity, "material-quantity", _information.Quantity);
        view->Icon->SetSprite(GetMaterialSprite(Game().GameConfig().View().UI, _information.Icon));
    }

    Information _information;
};

}  // namespace

Window<> MaterialWindow(IMainScreenCtx& main, const MaterialPocket& pocket) {
    return Make<MaterialContext>(main, pocket);
}
Window<> MaterialWindow(IMainScreenCtx& main, std::string name, std::int32_t quantity,
                        std::string description, std::string sprite) {
    return Make<MaterialContext>(main, MaterialContext::Information{std::move(name), std::move(description),
                                                                    quantity, std::move(sprite)});
}
Window<> TabletsWindow(IMainScreenCtx& main) {
    using namespace configuration::Constants::Localization;
    const auto tablets = main.GameCtx().MetaContext().State().Inventory().Tablets().Get();
    return MaterialWindow(main, AWARD_TABLET_NAME, tablets, AWARD_TABLET_DESCRIPTION, "tablet");
}
const NamedWindow Tablets("tablets", TabletsWindow);

const NamedWindow Material("material", [](auto& main) {
    return MaterialWindow(main,
                          *main.GameCtx().MetaContext().State().Inventory().Materials().begin()->second);
});

}  // namespace game
