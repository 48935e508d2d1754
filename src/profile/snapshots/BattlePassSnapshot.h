#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct BattlePassSnapshot {
    struct Entry {
        int32_t Level = 0;
        bool FreeTaken = false;
        bool PaidTaken = false;
    };
    struct DueReward {
        int32_t Level = 0;
        bool Paid = false;
        std::string Award;
    };

    std::optional<std::string> BattlePass;  // name of the season
    int32_t MobsKilled = 0;
    bool Bought = false;
    bool BoughtAdvanced = false;
    int64_t BoughtAdditionalTimestamp = 0;      // when the next seasons were bought; 0: never
    std::optional<bool> BoughtAdditionalNamed;  // which season that was for stands in PaidAhead
    int32_t InfiniteStepsTaken = 0;
    std::optional<std::vector<Entry>> Rewards;
    // Earned, but not taken. The rules may have lost the season when it is over.
    std::vector<DueReward> Due;
    int32_t InfiniteStepsDue = 0;
    std::string InfiniteStepReward;
    // The seasons played before. A clock that is set wrong, and right again, must not cost what was bought.
    std::vector<BattlePassSnapshot> Previous;
    std::vector<std::string> PaidAhead;  // names of the seasons that were bought before they began
};

DESCRIBE(BattlePassSnapshot::Entry, Level, FreeTaken, PaidTaken)
DESCRIBE(BattlePassSnapshot::DueReward, Level, Paid, Award)
DESCRIBE(BattlePassSnapshot, BattlePass, MobsKilled, Bought, BoughtAdvanced, BoughtAdditionalTimestamp,
         BoughtAdditionalNamed, InfiniteStepsTaken, Rewards, Due, InfiniteStepsDue, InfiniteStepReward,
         Previous, PaidAhead)

}  // namespace game
