/*
 * Turns a number of kills into a level of one season. The constructor picks the rows of the season
 * and sorts them by level, and the sums walk through them in that order. Kills beyond the last row
 * count in blocks of _infiniteStepKills.
 */
#include "profile/battlepass/BattlePassTrack.h"

#include <algorithm>

#include "engine/core/Numbers.h"
#include "engine/core/Text.h"

namespace game {

BattlePassTrack::BattlePassTrack(const configuration::BattlePassConfiguration& rules,
                                 const configuration::BattlePassesTable::BattlePass& season)
    : _infiniteStepKills(season.InfiniteStepKills) {
    for (const auto& [name, row] : rules.BattlePassReward) {
        if (engine::SameIgnoringCase(row.BattlePass, season.Name)) _rows.push_back(&row);
    }
    std::ranges::stable_sort(_rows, {}, &BattlePassStep::Row::LevelIndex);
}

int32_t BattlePassTrack::KillsForLevels(std::size_t count) const {
    int32_t kills = 0;
    for (std::size_t i = 0; i < std::min(count, _rows.size()); ++i) {
        kills = engine::AddSaturated(kills, _rows[i]->KillsForNextLevel);
    }
    return kills;
}

BattlePassLevelInformation BattlePassTrack::LevelAt(int32_t kills, int32_t infiniteTaken) const {
    const auto progress = [](int32_t level, int32_t killed, int32_t required, bool infinite) {
        const float part = static_cast<float>(killed) / static_cast<float>(std::max(1, required));
        return BattlePassLevelInformation{level, killed, required, part, infinite};
    };
    if (_rows.empty()) return progress(1, 0, 1, false);
    int32_t before = 0;
    for (const auto* row : _rows) {
        const int32_t after = engine::AddSaturated(before, row->KillsForNextLevel);
        // With rows of 10, 20 and 30 kills, 25 kills are 15 of 20 in the second level. 30 kills
        // are 0 of 30 in the third, because reaching the sum ends a level.
        if (kills < after) return progress(row->LevelIndex, kills - before, row->KillsForNextLevel, false);
        before = after;
    }
    const int64_t left = int64_t{kills} - before - int64_t{infiniteTaken} * _infiniteStepKills;
    // With those rows, blocks of 50, 190 kills and one block taken, 80 kills are left and 50 are
    // shown: progress stays full while a reward waits.
    const auto shown = static_cast<int32_t>(std::clamp<int64_t>(left, 0, std::max(0, _infiniteStepKills)));
    return progress(_rows.back()->LevelIndex, shown, _infiniteStepKills, true);
}

int32_t BattlePassTrack::InfiniteStepsAt(int32_t kills) const {
    if (_infiniteStepKills <= 0) return 0;
    // Blocks already taken are included: 190 kills less 60 for the levels make 2 blocks of 50.
    return std::max(0, engine::SubtractSaturated(kills, KillsForLevels(_rows.size()))) / _infiniteStepKills;
}

}  // namespace game
