/*
 * Brews potions from hides and coins, and turns a potion into an ability for the run. CraftPotion
 * checks the recipe and its goods, takes the price, reports to leaderboards, achievements and
 * daily quests, and hands out the goods last. DrinkPotion works on the inventory instead: it takes
 * one potion out and returns the ability, which the caller has to apply.
 */
#include "meta/tavern/WitchController.h"

#include "configuration/rules/GoalKinds.h"
#include "meta/MetaContext.h"
#include "meta/achievements/AchievementStorageController.h"
#include "meta/common/MetaCommonController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/quests/DailyQuestsController.h"
#include "profile/MetaState.h"
#include "profile/items/InventoryState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "profile/tavern/WitchState.h"

namespace game {

using configuration::DQParameterAmount;

constexpr const char* WITCH = "WITCH";

Result<Awards> WitchController::CraftPotion(const WitchRecipeState& recipe) {
    return Do([&]() -> Result<Awards> {
        if (!recipe.Available().Get()) return Refusal::Unavailable;
        if (!recipe.CostState().Get().IsCovered()) return Refusal::NotEnoughMaterials;
        const auto& row = recipe.Configuration();
        const Awards goods = Meta.Common().GetAwards(row.Awards);
        // Asked before anything is paid, so that a player who can't receive the goods keeps both
        // coins and hides.
        if (!Meta.Common().CanGive(goods)) return Refusal::Unavailable;
        if (recipe.HaveCost().Get()) {
            // Coins go before hides because this payment can still refuse. At this point nothing
            // else has changed, so returning its reason leaves no half-paid recipe behind.
            const auto paid = Meta.Common().WithdrawSoft(row.SoftCurrencyCost, WITCH);
            if (!paid) return paid.Why();
        }
        for (const auto& [hide, count] : row.Cost) Meta.Common().WithdrawHides(hide, count, WITCH);
        Meta.Leaderboards().AddTavernPoints(row.LeaderboardPoints, WITCH);
        Meta.AchievementStorage().TrackPotionCreate();
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::CREATE_POTION);
        Awards given = Meta.Common().ProcessAwards(goods, WITCH);
        // The points went in above, before the goods; this entry only shows them to the caller. It
        // must stay behind ProcessAwards, or the score would be handed over as one of the goods.
        if (Profile.Leaderboards->Tavern().Counts())
            given.push_back(
                LeaderboardScoreAward{configuration::LeaderboardType::Tavern, row.LeaderboardPoints});
        return given;
    });
}

void WitchController::LookAtRecipes() {
    DoUnsaved([&] { Profile.Witch->LookAtRecipes(); });
}

Result<configuration::PlayerAbilityId> WitchController::DrinkPotion(const PotionPocket& potion) {
    return Do([&]() -> Result<configuration::PlayerAbilityId> {
        const auto ability =
            engine::ParseEnum<configuration::PlayerAbilityId>(potion.Configuration().Ability);
        // Reading the ability comes before the withdrawal: a name that the enumeration doesn't
        // have costs no potion.
        if (!ability) return Refusal::Unknown;
        // With one potion left the drink goes through; with none it is refused before the
        // inventory or the quest counter is touched.
        if (potion.Count().Get() < 1) return Refusal::NoneLeft;
        Profile.Inventory->WithdrawPotions(potion.Configuration().Name, 1);
        Meta.DailyQuests().IncrementParameter(DQParameterAmount::USE_POTION);
        return *ability;
    });
}

}  // namespace game
