// Quests, the pass, wishes, leagues, expeditions and the tavern.
#include "meta/achievements/AchievementsController.h"
#include "meta/battlepass/BattlePassController.h"
#include "meta/expeditions/ExpeditionsController.h"
#include "meta/leagues/LeaderboardsController.h"
#include "meta/operations/Answers.h"
#include "meta/quests/DailyQuestsController.h"
#include "meta/shop/WishRewardsController.h"
#include "meta/tavern/InnkeeperController.h"
#include "meta/tavern/WitchController.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/items/InventoryState.h"
#include "profile/quests/DailyQuestsState.h"
#include "profile/tavern/InnkeeperState.h"
#include "profile/tavern/WitchState.h"
#include "profile/wishes/WishRewardState.h"

namespace game::operations {
namespace {

// Two entries for each step: 2 steps give "0 free", "0 paid", "1 free" and "1 paid". The blank
// splits each into the two words that take-pass-reward reads. Steps are listed whether or not
// their reward can be taken now.
Choices PassRewards(const IMetaContext& meta) {
    Choices rewards;
    for (std::size_t i = 0; i < meta.State().BattlePass().Steps().size(); ++i) {
        rewards.push_back(std::to_string(i) + " free");
        rewards.push_back(std::to_string(i) + " paid");
    }
    return rewards;
}

Choices Orders(const IMetaContext& meta) {
    Choices orders;
    for (std::size_t i = 0; i < meta.State().Innkeeper().Orders().size(); ++i) {
        // Empty places are left out, but the others keep their own position: with orders in places
        // 0 and 2 the choices are "0" and "2", which FindOrder reads back as they are.
        if (meta.State().Innkeeper().Orders()[i].Get()) orders.push_back(std::to_string(i));
    }
    return orders;
}

// Two things can go wrong with a place: a position outside the list throws in Pick, and a position
// that holds no order throws here. Callers therefore get a real order and need no null check.
InnkeeperOrderState& FindOrder(const IMetaContext& meta, const Words& words) {
    const auto order = Pick(meta.State().Innkeeper().Orders(), Word(words, 0)).Get();
    if (!order) throw engine::GameError("There is no order there");
    return *order;
}

}  // namespace

// Each entry holds the name, the arguments for people to read, the choices and the call itself.
// The last two are plain function pointers, so these lambdas must not capture anything; all they
// need comes in through the parameters.
std::vector<MetaOperation> FeatureOperations() {
    return {
        {"take-pass-reward", "LEVEL free|paid", PassRewards,
         [](auto& meta, auto& words) {
             // LEVEL is the position in the list, from 0, as PassRewards offers it.
             auto& step = *Pick(meta.State().BattlePass().Steps(), Word(words, 0));
             // Only the exact word "paid" takes the paid side; another word takes the free one,
             // and a missing word throws.
             return Now(meta.BattlePass().TakeReward(Word(words, 1) == "paid" ? step.Paid() : step.Free()));
         }},
        {"take-pass-extra", "", Once,
         [](auto& meta, auto&) { return Now(meta.BattlePass().TakeInfiniteStep()); }},
        {"finish-quest", "STEP",
         [](auto& meta) {
             // The name goes to FinishStep as it was typed, without a lookup here, so the
             // controller answers for a name it doesn't know.
             return NamesOf(meta.State().DailyQuests().CurrentSteps(), [](auto* step) { return step->Name; });
         },
         [](auto& meta, auto& words) { return Now(meta.DailyQuests().FinishStep(Word(words, 0))); }},
        {"take-quest-reward", "REWARD",
         [](auto& meta) { return meta.State().DailyQuests().RewardsCanBeTaken().Items(); },
         [](auto& meta, auto& words) { return Now(meta.DailyQuests().TakeReward(Word(words, 0))); }},
        {"take-achievement", "ACHIEVEMENT",
         [](auto& meta) {
             // The id serves as the name here and in the lookup below; both have to change
             // together.
             return NamesOf(meta.State().Achievements().Achievements(),
                            [](auto& achievement) { return achievement->Configuration().Id; });
         },
         [](auto& meta, auto& words) {
             // The controller wants the achievement itself, so an unknown id throws here and never
             // reaches it.
             return Now(meta.Achievements().TakeStep(
                 *Find(meta.State().Achievements().Achievements(), Word(words, 0),
                       [](auto& achievement) { return achievement->Configuration().Id; })));
         }},
        {"wish", "REWARD",
         [](auto& meta) { return NumbersBelow(meta.State().WishRewards().Rewards().Count()); },
         [](auto& meta, auto& words) {
             // A word that is no number goes on as -1 instead of throwing as Pick would, so
             // UpdateIndex gives the answer.
             return Now(
                 meta.WishRewards().UpdateIndex(engine::ParseNumber<int32_t>(Word(words, 0)).value_or(-1)));
         }},
        {"take-wish", "", Once, [](auto& meta, auto&) { return Now(meta.WishRewards().TakeRewards()); }},
        {"end-league", "raids|tavern",
         [](auto&) {
             // Both are offered at any time. Whether there is an outcome to take shows only in the
             // call, which is refused as Unavailable if there is none.
             return Choices{"raids", "tavern"};
         },
         [](auto& meta, auto& words) {
             // The awards of the league don't appear in the answer, since Tell describes only
             // plain Awards.
             return Now(Word(words, 0) == "tavern" ? meta.Leaderboards().CompleteTavernLeague()
                                                   : meta.Leaderboards().CompleteRaidsLeague());
         }},
        {"send-hero", "HERO", Heroes,
         [](auto& meta, auto& words) {
             // The choices hold every hero, whatever it is doing, so only the controller's result
             // tells whether this one could leave.
             return Now(meta.Expeditions().StartExpedition(FindHero(meta, words)));
         }},
        {"recall-hero", "HERO", Heroes,
         [](auto& meta, auto& words) {
             // Easy to mix up: recall-hero calls FinishExpedition, while welcome-hero below calls
             // CompleteExpedition.
             return Now(meta.Expeditions().FinishExpedition(FindHero(meta, words)));
         }},
        {"welcome-hero", "HERO", Heroes,
         [](auto& meta, auto& words) {
             return Now(meta.Expeditions().CompleteExpedition(FindHero(meta, words)));
         }},
        {"empty-pot", "", Once, [](auto& meta, auto&) { return Now(meta.Expeditions().TakeCommon()); }},
        {"deliver-order", "PLACE", Orders,
         [](auto& meta, auto& words) { return Now(meta.Innkeeper().Collect(FindOrder(meta, words))); }},
        {"reroll-order", "PLACE", Orders,
         [](auto& meta, auto& words) {
             // Looked up first, so a wrong place throws even when there is no order left to swap
             // in.
             auto& order = FindOrder(meta, words);
             const auto next = meta.Innkeeper().PickOrdersForReroll();
             // Both an empty list and an empty first entry count as nothing left. The refusal is
             // wrapped in a Result by hand because Now can't deduce its type from a bare Refusal.
             if (next.empty() || !next.front()) return Now(Result<>(Refusal::NoneLeft));
             // The caller names only the order to replace; the new one is the first candidate on
             // offer.
             return Now(meta.Innkeeper().RerollOrder(order, *next.front()));
         }},
        {"brew", "RECIPE",
         [](auto& meta) {
             // Lists all recipes in the state, without asking whether the ingredients for them are
             // there.
             return NamesOf(meta.State().Witch().Recipes(),
                            [](auto& recipe) { return recipe->Configuration().Id; });
         },
         [](auto& meta, auto& words) {
             return Now(
                 meta.Witch().CraftPotion(*Find(meta.State().Witch().Recipes(), Word(words, 0),
                                                [](auto& recipe) { return recipe->Configuration().Id; })));
         }},
        {"drink", "POTION",
         [](auto& meta) {
             // The entries are pairs, and the key is the name under which the potion is looked up
             // below.
             return NamesOf(meta.State().Inventory().Potions(), [](auto& potion) { return potion.first; });
         },
         [](auto& meta, auto& words) {
             // Goes by the key of the collection, without the help of Find, so the word should be
             // given just as the choices list it.
             return Now(meta.Witch().DrinkPotion(*meta.State().Inventory().Potions().at(Word(words, 0))));
         }},
    };
}

}  // namespace game::operations
