/*
 * Fills an OrderView from an order's configuration: picture, name, the trophies it costs and the
 * awards it pays. The league points are not among the configured awards and are added here.
 */
#include "ui/tavern/Order.h"

#include <algorithm>

#include "configuration/ConfigurationExtensions.h"
#include "meta/ReactiveTransforms.h"
#include "meta/common/MetaCommonController.h"
#include "profile/leagues/LeaderboardsState.h"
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
    // Looked up once, when the order is shown. The points go to the end of a local list, so they
    // stand last in the row.
    if (meta.State().Leaderboards().Tavern().Counts())
        awards.push_back(
            LeaderboardScoreAward{configuration::LeaderboardType::Tavern, row.LeaderboardPoints});
    Show::Awards(scope, game, std::move(awards), view.Awards, &main);
}

}  // namespace game
