#include "ui/tavern/Order.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/tavern/InnkeeperState.h"
#include "ui/tavern/TrophyCost.h"

namespace game {

void ShowOrder(Scope& scope, IMainScreenCtx& main, const InnkeeperOrderState& order, const OrderView& view) {
    const IGameCtx& game = main.GameCtx();
    const IMetaContext& meta = game.MetaContext();
    const auto& row = order.Configuration();
    view.Image->SetSprite(GetRecipeSprite(game.GameConfig().View().UI, row.Sprite));
    framework::Localize(*view.Name, row.NameKey);
    ShowTrophyCost(scope, game, row.Cost, view.Trophies);
    Awards awards = meta.Common().GetAwards(row.Awards);
    awards.push_back(LeaderboardScoreAward{configuration::LeaderboardType::Tavern, row.LeaderboardPoints});
    scope.AddDisposable(
        AwardEntryPresenter::BindAwardsCollection(game, &main, view.Awards, std::move(awards)));
}

framework::ReadOnlyProperty<std::int32_t> CountDeliverable(const IMetaContext& meta) {
    const auto& orders = meta.State().Innkeeper().Orders();
    return Derive(
        [&orders](auto) {
            return static_cast<std::int32_t>(std::ranges::count_if(
                orders, [](const auto& slot) { return slot.Get() && slot.Get()->CanBeCollected().Get(); }));
        },
        meta.Transforms().InnkeeperOrdersChanged());
}

}  // namespace game
