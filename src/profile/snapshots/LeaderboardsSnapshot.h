#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct LeagueSnapshot {
    std::string Id;
    int32_t PlayerScore = 0;
    int64_t StartedAt = 0;
    std::vector<std::string> Bots;  // as they were ranked
};
DESCRIBE(LeagueSnapshot, Id, PlayerScore, StartedAt, Bots)

struct LeaderboardsSnapshot {
    std::optional<LeagueSnapshot> Raids;
    std::optional<LeagueSnapshot> Tavern;
};

DESCRIBE(LeaderboardsSnapshot, Raids, Tavern)

}  // namespace game
