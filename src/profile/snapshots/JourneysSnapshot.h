#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/RunCosts.h"
#include "profile/snapshots/AwardSnapshot.h"

namespace game {

struct JourneyLootSnapshot {
    std::vector<AwardSnapshot> Awards;
    std::string Source;
    int32_t LeaderboardPoints = 0;
    bool PointsCounted = false;  // older profiles count them when the loot is taken
};
DESCRIBE(JourneyLootSnapshot, Awards, Source, LeaderboardPoints, PointsCounted)

struct JourneysSnapshot : RunCosts {
    std::vector<std::string> Committed;  // runs, the latest last
    std::optional<JourneyLootSnapshot> Loot;
    int32_t RewardedLevel = 0;  // 0: older profiles don't know it
    std::string GemsRun;        // whose costs are counted
};

DESCRIBE(JourneysSnapshot, Committed, Loot, RewardedLevel, GemsRun, GemsSpent, MatchesSpent, FilmsWatched,
         PotionsDrunk, GemsPaid, PotionsTogether, BossesBeaten, QuestsUntil)

}  // namespace game
