#include "ui/shop/PotionLots.h"

#include "abilities/AbilitiesService.h"
#include "configuration/rules/RowKey.h"
#include "meta/shop/MetaShopController.h"
#include "profile/shop/ShopState.h"
#include "ui/window/MainWindow.h"

namespace game {
namespace {

struct PotionLotView final : View {
    Text Name;
    Handle<AwardEntryUIView> Award;
    Handle<PriceButton> Buy;
};
COMPONENT(PotionLotView, Name, Award, Buy)

Price PriceOf(const configuration::ShopTable::PotionEntry& row) {
    if (!row.CostInApp.empty()) return Price::Money(row.CostInApp);
    return row.CostHard >= 1 ? Price::Gems(row.CostHard) : Price::Coins(row.CostSoft);
}

void ShowPotion(Scope& scope, IShopContext& shop, PotionLotView& view,
                const std::shared_ptr<const PotionLot>& lot) {
    const IGameCtx& game = shop.GameCtx();
    const auto& potions = game.GameConfig().Logic().Items.Potions;
    const auto* potion = lot ? potions.Find(configuration::RowKey(lot->Potion)) : nullptr;
    view.SetActive(potion != nullptr);
    if (!potion) return;
    const PotionAward award{lot->Potion, lot->Configuration.Count};
    // Only the menu tells more about it. In a run its effect stands in place of its name.
    auto* main = dynamic_cast<IMainScreenCtx*>(&shop);
    const auto ability = engine::ParseEnum<configuration::PlayerAbilityId>(potion->Ability);
    if (main || !ability) {
        framework::Localize(*view.Name, potion->NameKey);
    } else {
        view.Name->SetText(game.AbilitiesService().GetAbilityLocalizedDescription(*ability, 1));
    }
    Show::Award(scope, game, award, view.Award, main);
    Sell(scope, shop, view.Buy, PriceOf(lot->Configuration),
         [&shop, lot] { return shop.GameCtx().MetaContext().Shop().PurchasePotion(*lot); });
}

}  // namespace

void ShowPotions(Scope& scope, IShopContext& shop, List list) {
    std::vector<const ShopState::PotionSlot*> places;
    for (const auto& place : shop.GameCtx().MetaContext().State().Shop().Potions()) places.push_back(&place);
    Show::List<PotionLotView>(scope, places, list, [&shop](const auto* place, auto row, Scope& ofRow) {
        const auto shown = DisposeWith(Make<framework::CompositeDisposable>(), ofRow);
        place->Subscribe(ofRow, [&shop, row, shown](const std::shared_ptr<const PotionLot>& lot) {
            shown->Dispose();
            ShowPotion(*shown, shop, *row, lot);
        });
    });
}

}  // namespace game
