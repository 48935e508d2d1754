/*
 * Decides whether a stored run can go on, and closes it if not. Settle first mends the numbers,
 * then lets the core controller count the run in the profile, and last asks for its file to be
 * deleted. That order matters: the counting must see mended numbers, and the file has to stay
 * until the profile is saved.
 */
#include "meta/journey/SavedRun.h"

#include <algorithm>
#include <map>

#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "meta/IMetaContext.h"
#include "meta/journey/MetaCoreController.h"
#include "profile/JourneyProgressState.h"
#include "services/GameProgressSaveService.h"
#include "services/IGameCtx.h"

namespace game {

using configuration::GameDifficulty;
using configuration::ItemRarity;
using configuration::RowKey;

bool CanResume(const IGameCtx& game, const JourneyProgressState& run) {
    const auto& rules = game.GameConfig().Logic();
    const std::string event = run.Event.value_or("");
    // A run without an event skips this check; a named event must still be in the rules.
    if (!event.empty() && !configuration::FindEvent(rules, event)) return false;
    const auto* chapter = configuration::FindRaid(rules, run.Raid);
    // Both tests come before StagesOf, which needs a chapter to look into and a difficulty it is
    // asked for only up to Hard.
    if (!chapter || run.GameDifficulty > GameDifficulty::Hard) return false;
    const auto count = configuration::StagesOf(*chapter, run.GameDifficulty).size();
    // With 10 stages the indexes 0 to 9 pass and 10 fails. A chapter without stages fails for
    // every index.
    return run.LevelIndex >= 0 && run.LevelIndex < static_cast<std::int32_t>(count);
}

void Mend(const IGameCtx& game, JourneyProgressState& run) {
    const auto& rules = game.GameConfig().Logic();
    // Raises each number to the least value in place. std::max takes two values of one type, so
    // the float duration needs its own call with 0.0f.
    const auto atLeast = [](auto least, auto&... numbers) { ((numbers = std::max(least, numbers)), ...); };
    atLeast(0, run.StartAbilityReceived, run.PlayerExperience, run.State.EnemiesKilled, run.MatchesSpent,
            run.FilmsWatched, run.GemsPaid, run.PotionsTogether, run.BossesBeaten);
    atLeast(0.0f, run.Duration);
    // Here -1 is a legal value and has to survive: -5 becomes -1, while -1 and 0 stay.
    atLeast(-1, run.FirstDeathLevelIndex);
    const auto levels = static_cast<std::int32_t>(rules.Constants.PlayerCoreLevels.size());
    // The inner max keeps the upper bound from falling below 1 when the table of levels is empty;
    // std::clamp is undefined with crossed bounds.
    run.PlayerLevel = std::clamp(run.PlayerLevel, 1, std::max(1, levels));

    auto& loot = run.RewardState;
    atLeast(0, loot.SoftCurrency, loot.Tablets, loot.Hard, loot.Energy, loot.SilverKeys, loot.GoldenKeys,
            loot.ObsidianKeys, loot.MaterialsKeys, loot.Tokens, loot.Tickets);
    for (auto& material : loot.Materials) atLeast(0, material.Count);
    for (auto& hide : loot.Hides) atLeast(0, hide.Count);
    for (auto& material : run.State.Materials) atLeast(0, material.Count);
    for (auto& tablets : run.State.Tablets) atLeast(0, tablets.Count);
    for (auto& [counter, count] : run.AchievementCounters) atLeast(0, count);
    for (auto& [potion, count] : run.PotionsDrunk) atLeast(0, count);
    const auto mendRarity = [](auto& item) {
        item.Rarity = std::clamp(item.Rarity, ItemRarity::Common, ItemRarity::Mythic);
    };
    std::ranges::for_each(loot.Items, mendRarity);
    std::ranges::for_each(run.State.Items, mendRarity);

    // Counts the copies of each ability kept so far. With a maximum level of 3, the fourth copy of
    // a name is dropped. Names the rules don't know are dropped before they are counted.
    std::map<std::string, std::int32_t> held;
    std::erase_if(run.AbilityState.AbilitiesList, [&](const std::string& name) {
        const auto* ability = rules.Abilities.AbilitiesLookup.Find(RowKey(name));
        return !ability || ++held[RowKey(name)] > (*ability)->MaximumLevel();
    });
}

// The run comes by value, so mending changes a copy and the caller's run stays as it was.
void Settle(const IGameCtx& game, JourneyProgressState run) {
    Mend(game, run);
    game.MetaContext().Core().SettleRun(run);
    ForgetCountedRun(game, run.RunId.value_or(""));
}

void ForgetCountedRun(const IGameCtx& game, const std::string& runId) {
    // The id is copied because the callback can run after this function has returned; the game is
    // held by reference and must still exist then.
    game.MetaContext().WhenSaved([&game, runId] { game.GameProgressSaveService().Reset(runId); });
}

}  // namespace game
