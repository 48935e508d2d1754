#pragma once
#include <vector>

#include "profile/battlepass/BattlePassStep.h"

namespace game {

// The levels of a season and how many kills lead to them. Without a season it is empty.
class BattlePassTrack {
public:
    BattlePassTrack() = default;
    BattlePassTrack(const configuration::BattlePassConfiguration& rules,
                    const configuration::BattlePassesTable::BattlePass& season);

    bool operator==(const BattlePassTrack&) const = default;

    const std::vector<const BattlePassStep::Row*>& Rows() const { return _rows; }

    int32_t KillsForLevels(std::size_t count) const;  // of the first so many
    BattlePassLevelInformation LevelAt(int32_t kills, int32_t infiniteTaken) const;
    // Whole blocks of kills after the last level.
    int32_t InfiniteStepsAt(int32_t kills) const;

private:
    std::vector<const BattlePassStep::Row*> _rows;
    int32_t _infiniteStepKills = 0;
};

}  // namespace game
