#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/snapshots/AwardSnapshot.h"

namespace game {

struct JourneyLootSnapshot {
    std::vector<AwardSnapshot> Awards;
    std::string Source;
    int32_t LeaderboardPoints = 0;
};
DESCRIBE(JourneyLootSnapshot, Awards, Source, LeaderboardPoints)

struct JourneysSnapshot {
    std::vector<std::string> Committed;  // runs, the latest last
    std::optional<JourneyLootSnapshot> Loot;
    int32_t RewardedLevel = 0;  // 0: older profiles don't know it
    std::string GemsRun;        // whose gems are counted
    int32_t GemsSpent = 0;
};

DESCRIBE(JourneysSnapshot, Committed, Loot, RewardedLevel, GemsRun, GemsSpent)

}  // namespace game
