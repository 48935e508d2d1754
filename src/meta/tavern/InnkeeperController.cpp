/*
 * Trades hides for the awards of an order, and swaps one order for another against gems. Collect
 * refuses first and changes afterwards: once the checks have passed, it withdraws the hides, has
 * the profile collect the order, tells achievements, daily quests and leaderboards, and then hands
 * out the goods. PickOrdersForReroll and RerollOrder both turn to the same part of the profile,
 * which names the candidates and later accepts or refuses the pair.
 */
#include "meta/tavern/InnkeeperController.h"

#include "configuration/rules/GoalKinds.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/MetaState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/tavern/InnkeeperState.h"

namespace game {

constexpr const char* INNKEEPER = "INNKEEPER";

Result<Awards> InnkeeperController::Collect(InnkeeperOrderState& order) {
    return Do([&]() -> Result<Awards> {
        if (!Profile.Innkeeper->IsOnBoard(order)) return Refusal::Unavailable;
        if (!order.CanBeCollected().Get()) return Refusal::NotEnoughMaterials;
        const auto& row = order.Configuration();
        const Awards goods = Meta.Common().GetAwards(row.Awards);
        // The last check before the first change. No step below can refuse, so goods that can't be
        // given must stop the operation while the hides are still there.
        if (!Meta.Common().CanGive(goods)) return Refusal::Unavailable;
        // Hides that the rules don't have cost nothing.
        for (const auto& [hide, count] : row.Cost) Meta.Common().WithdrawHides(hide, count, INNKEEPER);
        Profile.Innkeeper->Collect(order);
        Meta.AchievementStorage().TrackInnkeeperTask();
        Meta.DailyQuests().IncrementParameter(configuration::DQParameterAmount::INNKEEPER_TASK_COMPLETE);
        Meta.Leaderboards().AddTavernPoints(row.LeaderboardPoints, INNKEEPER);
        Awards given = Meta.Common().ProcessAwards(goods, INNKEEPER);
        // Appended after ProcessAwards, because AddTavernPoints has added these points already and
        // the entry only reports them. If two awards come back, the caller gets three, the score
        // last.
        if (Profile.Leaderboards->Tavern().Counts())
            given.push_back(
                LeaderboardScoreAward{configuration::LeaderboardType::Tavern, row.LeaderboardPoints});
        return given;
    });
}

std::vector<std::shared_ptr<InnkeeperOrderState>> InnkeeperController::PickOrdersForReroll() const {
    return Profile.Innkeeper->PickOrdersToReroll();
}

Result<> InnkeeperController::RerollOrder(InnkeeperOrderState& order, InnkeeperOrderState& next) {
    return DoUnsaved([&]() -> Result<> {
        if (!Profile.Innkeeper->CanReroll(order, next)) return Refusal::Unavailable;
        // The price is that of the order that comes, not of the one that goes.
        const auto paid = Meta.Common().WithdrawHard(next.Configuration().RerollCost, "INNKEEPER_REROLL");
        // The swap waits for the payment; when that fails, the order stays and the caller gets the
        // reason.
        if (paid) Profile.Innkeeper->RerollOrder(order, next);
        return paid;
    });
}

}  // namespace game
