/*
 * Tells the two leaderboards apart; leagues and bots carry it.
 */
#pragma once
#include "engine/core/Describe.h"

namespace configuration {

enum class LeaderboardType { Raids, Tavern };
DESCRIBE_ENUM(LeaderboardType, Raids, Tavern);

}  // namespace configuration
