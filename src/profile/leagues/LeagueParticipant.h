#pragma once
#include <string>

#include "configuration/rules/Leaderboards.h"

namespace game {

// Who takes part in a league: the player and simulated rivals, whose points follow from the time alone.
struct LeagueParticipant {
    using Bot = configuration::LeaderboardsTable::Bot;

    std::string Name;
    const Bot* Rival = nullptr;  // null: the player
    int32_t Score = 0;
    int32_t Place = 0;  // from 1; 0 before the first ranking

    bool IsPlayer() const { return Rival == nullptr; }
};

// Rises to the target in steps, never quite evenly. The same moment always gives the same points.
int32_t ScoreOfBot(const LeagueParticipant::Bot& bot, int64_t sinceStart, int64_t duration);

}  // namespace game
