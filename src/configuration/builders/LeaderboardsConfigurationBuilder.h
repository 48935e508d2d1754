#pragma once
#include "configuration/rules/Leaderboards.h"

namespace configuration {

// Splits leagues and bots by leaderboard and groups the bots by league.
struct LeaderboardsConfigurationBuilder {
    static LeaderboardsConfiguration Build(const LeaderboardsTable& source);
};

}  // namespace configuration
