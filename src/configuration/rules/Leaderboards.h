/*
 * Holds leaderboard rules in two forms. The table keeps the leagues of both types in one list and
 * the bots in another, told apart by Type, while the configuration has a separate member for each
 * type and groups bots by league.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/LeaderboardType.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The two leagues and their simulated rivals.
struct LeaderboardsTable {
    struct League {
        std::string Id;
        std::string NameKey;
        std::string Icon;
        LeaderboardType Type = LeaderboardType::Raids;
        int32_t NextLeaguePoints = 0;      // that promote
        int32_t PreviousLeaguePoints = 0;  // below which the player drops
        int32_t DurationDays = 0;
        std::vector<std::string> NextLeagueAwards;
        std::vector<std::string> CurrentLeagueAwards;
        int32_t Participators = 0;
    };

    struct Bot {
        std::string Id;
        std::string Index;
        LeaderboardType Type = LeaderboardType::Raids;
        // The league the bot plays in, by which the configuration groups bots.
        std::string League;
        int32_t TargetScore = 0;
        int32_t StartsAfter = 0;
        // A target of 1000 in 10 steps means 100 a step on average.
        int32_t Steps = 0;  // in which it reaches the target
        int32_t RandomScorePerStep = 0;
    };

    std::vector<League> Leagues;
    std::vector<Bot> Bots;
};

struct LeaderboardsConfiguration {
    // Same row type in both lists, so each league still carries its Type.
    std::vector<LeaderboardsTable::League> Raids;
    std::vector<LeaderboardsTable::League> Tavern;
    engine::OrderedMap<std::string, std::vector<LeaderboardsTable::Bot>> RaidBots;  // by league
    engine::OrderedMap<std::string, std::vector<LeaderboardsTable::Bot>> TavernBots;
};

DESCRIBED(LeaderboardsTable::League)
DESCRIBED(LeaderboardsTable::Bot)
DESCRIBED(LeaderboardsTable)
DESCRIBED(LeaderboardsConfiguration)

}  // namespace configuration
