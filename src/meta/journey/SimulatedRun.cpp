/*
 * Works out the loot of a chapter without a battle. Each room pays its score and gets one level
 * drawn at random, and the enemies of that level are then "killed" one by one. A kill asks the
 * drop context and the hide draw for loot, and whatever they give goes through Book into the same
 * rewards. The draws use the platform's random source, so two calls can differ.
 */
#include "meta/journey/SimulatedRun.h"

#include <algorithm>

#include "abilities/PlayerComponentsExtensions.h"
#include "configuration/ConfigurationExtensions.h"
#include "configuration/GameConfiguration.h"
#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "meta/IMetaContext.h"
#include "meta/journey/HideDrop.h"
#include "meta/journey/JourneyDropCtx.h"
#include "meta/journey/RunRewards.h"
#include "meta/player/PlayerComputeState.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

using configuration::GameDifficulty;

// A name with a leading underscore stands for no enemy, so it never raises the number killed.
bool IsEmptyPlace(const std::string& enemy) { return enemy.starts_with('_'); }

}  // namespace

SimulatedRun SimulateRun(IGameCtx& game, const std::string& chapter, GameDifficulty difficulty,
                         int32_t stages) {
    const auto& rules = game.GameConfig().Logic();
    const auto* raid = configuration::FindRaid(rules, chapter);
    if (!raid) throw engine::GameError("There is no chapter " + chapter);
    const auto& rooms = configuration::StagesOf(*raid, difficulty);
    // A chapter with a negative index has no hides raid to work out; DrawHide then gets -1.
    const int32_t hidesRaid = raid->Index < 0 ? -1 : HidesRaidOf(raid->Index, difficulty);
    auto& random = *engine::Platform::Current().Random;

    SimulatedRun run;
    const auto book = [&](const RewardDefinition& found) {
        Book(run.Rewards, found, game.ItemGeneratorService());
    };
    // One context serves the whole run, so what it keeps between kills carries over from room to
    // room. It is reset before the first kill.
    JourneyDropCtx drop(*raid, difficulty, game, 1, false);
    drop.Reset();
    // An empty place passed in here still draws loot and a hide; only the count leaves it out.
    const auto kill = [&](const std::string& enemy) {
        if (!IsEmptyPlace(enemy)) ++run.EnemiesKilled;
        for (const auto& found : drop.GetDropForKilledEnemy()) book(found);
        if (const auto hide = DrawHide(rules, hidesRaid, enemy, random)) book(*hide);
    };
    for (const auto& room : rooms) {
        // With 2 stages the counter goes 1, 0, -1, so two rooms are played. Zero or less plays
        // none, and a number above the count of rooms plays them all.
        if (--stages < 0) break;
        // Paid before the level is looked up, so a room whose level is missing still brings its
        // money.
        run.Rewards.SoftCurrency = engine::AddSaturated(
            run.Rewards.SoftCurrency,
            RaisedPay(room.Score, game.MetaContext().Player().Abilities(), game.AbilitiesService()));
        // The emptiness test comes first because there is nothing to pick from an empty list.
        const auto* level = room.Levels.empty()
                                ? nullptr
                                : rules.Raids.Levels.Find(configuration::RowKey(random.Pick(room.Levels)));
        if (!level) {
            engine::Log::Error("There is no level for " + room.Name);
            continue;
        }
        for (const auto& spawn : level->Spawns) {
            for (const auto& enemy : spawn.Enemies) {
                // Among plain spawns an empty place is skipped altogether and draws nothing,
                // unlike in the waves below.
                if (!IsEmptyPlace(enemy)) kill(enemy);
            }
        }
        // Here empty places count for the planned loot.
        for (const auto& wave : level->WaveSpawns) std::ranges::for_each(wave.Enemies, kill);
    }
    return run;
}

}  // namespace game
