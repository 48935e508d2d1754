/*
 * Holds the seasons of the battle pass and their levels as plain data without any logic. The
 * tables keep the rows as lists, the configuration keeps the same row types in maps with text
 * keys, so a new field in a row serves both.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Seasons and their reward levels.
struct BattlePassesTable {
    struct BattlePass {
        std::string Name;
        // Seconds in a signed 32-bit number, which reaches to January 2038.
        int32_t DateStart = 0;  // Unix time
        int32_t DateEnd = 0;    // Unix time
        std::string InnAppForOpen;
        std::string InnAppForAdvanced;
        std::string InnAppForUpgrade;
        std::string InnAppForNextSeasons;
        std::string InfiniteStepReward;  // of each step after the last level
        int32_t InfiniteStepKills = 0;
        int32_t PopupPurchaseStep = 0;
        int32_t PopupNextSeasonStep = 0;
        int32_t LevelsInAdvanced = 0;  // granted at once by the advanced pass
        std::string NameLocKey;
        std::string DescLocKey;
    };

    struct BattlePassReward {
        std::string Name;
        std::string BattlePass;
        int32_t LevelIndex = 0;
        int32_t KillsForNextLevel = 0;
        std::string FreeReward;
        std::string PaidReward;
        int32_t HardForLevelSkip = 0;
    };

    std::vector<BattlePass> BattlePasses;
    std::vector<BattlePassReward> BattlePassRewards;
};

// Uses the row types of the table unchanged, so there is no second set of fields to keep in step.
struct BattlePassConfiguration {
    engine::OrderedMap<std::string, BattlePassesTable::BattlePass> BattlePass;
    engine::OrderedMap<std::string, BattlePassesTable::BattlePassReward> BattlePassReward;
};

DESCRIBED(BattlePassesTable::BattlePass)
DESCRIBED(BattlePassesTable::BattlePassReward)
DESCRIBED(BattlePassesTable)
DESCRIBED(BattlePassConfiguration)

}  // namespace configuration
