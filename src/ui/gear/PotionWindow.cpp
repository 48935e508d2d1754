/*
 * Describes one potion from its pocket. Name, rarity, sprite and ability text are written once on
 * opening, while the quantity is subscribed to and follows the pocket's count. The button closes
 * this window and opens the potion shop. The named window at the end has no pocket given to it and
 * picks one from the inventory.
 */
#include <algorithm>

#include "abilities/AbilitiesService.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/constants/Localization.h"
#include "profile/items/InventoryState.h"
#include "profile/items/Pocket.h"
#include "ui/screen/GearWindows.h"
#include "ui/screen/ShopWindows.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct PotionView final : View {
    Text Name, Quantity, RarityText, Description;
    Picture Rarity, Icon;
    Button GetMore;
};
COMPONENT(PotionView, Name, Quantity, RarityText, Description, Rarity, Icon, GetMore)

using framework::Localize;

// Tells what a potion does.
class PotionContext final : public MainWindow<PotionView> {
public:
    PotionContext(IMainScreenCtx& main, const PotionPocket& pocket)
        : MainWindow(main, "views/gear/potion"), _pocket(pocket) {}

private:
    void OnOpen(Handle<PotionView> view, Scope& scope) override {
        const auto& ui = Game().GameConfig().View().UI;
        const auto& potion = _pocket.Configuration();
        Localize(*view->Name, potion.NameKey);
        Localize(*view->RarityText, configuration::Constants::Localization::ItemRarity(potion.Rarity));
        view->RarityText->SetTint(ui.RarityColors.at(potion.Rarity));
        view->Rarity->SetSprite(ui.RaritySprites.at(potion.Rarity).Get());
        view->Icon->SetSprite(GetPotionSprite(ui, potion.Sprite));
        _pocket.Count().Subscribe(
            scope, [view](std::int32_t now) { Localize(*view->Quantity, "material-quantity", now); });
        Subscribe(view->GetMore->Clicked, scope, [this] {
            Close();
            PotionShopWindow(Main())->Open(Main());
        });
        // The configuration holds the ability as a string. One that does not parse leaves the
        // description blank; otherwise the text is that of level 1.
        const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(potion.Ability);
        view->Description->SetText(
            ability ? Game().AbilitiesService().GetAbilityLocalizedDescription(*ability, 1) : "");
    }

    // Only a reference, so the pocket has to outlive the window.
    const PotionPocket& _pocket;
};

}  // namespace

Window<> PotionWindow(IMainScreenCtx& main, const PotionPocket& pocket) {
    return Make<PotionContext>(main, pocket);
}

const NamedWindow Potion("potion", [](auto& main) -> Window<> {
    const auto& potions = main.GameCtx().MetaContext().State().Inventory().Potions();
    if (potions.empty()) return nullptr;
    // Takes the first potion that the player has. With counts 0, 3 and 5 that is the second; with
    // none above 0 it is the first, shown with its zero.
    const auto owned =
        std::ranges::find_if(potions, [](auto& potion) { return potion.second->Count().Get() > 0; });
    return PotionWindow(main, *(owned == potions.end() ? potions.begin() : owned)->second);
});

}  // namespace game
