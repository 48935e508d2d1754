#pragma once
#include "meta/Result.h"
#include "profile/leagues/LeagueState.h"

namespace game {

class ILeaderboardsController {
public:
    using League = configuration::LeaderboardsTable::League;

    virtual ~ILeaderboardsController() = default;

    // Saved by who reports them.
    virtual void AddRaidsPoints(int32_t value, const std::string& source) = 0;
    virtual void AddTavernPoints(int32_t value, const std::string& source) = 0;
    // Take the outcome of a league that is over, with its awards.
    virtual Result<LeagueOutcome> CompleteRaidsLeague() = 0;
    virtual Result<LeagueOutcome> CompleteTavernLeague() = 0;
    // Null at the ends.
    virtual const League* GetPreviousLeague(const LeagueState& league) const = 0;
    virtual const League* GetNextLeague(const LeagueState& league) const = 0;
};

}  // namespace game
