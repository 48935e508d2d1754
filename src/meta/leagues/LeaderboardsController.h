#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/leagues/LeagueState.h"

namespace game {

class LeaderboardsController final : public AMetaController {
public:
    using League = configuration::LeaderboardsTable::League;

    explicit LeaderboardsController(MetaContext& meta) : AMetaController(meta) {}

    // Saved by who reports them.
    void AddRaidsPoints(int32_t value, const std::string& source);
    void AddTavernPoints(int32_t value, const std::string& source);
    // Take the outcome of a league that is over, with its awards.
    Result<LeagueOutcome> CompleteRaidsLeague();
    Result<LeagueOutcome> CompleteTavernLeague();
    // Null at the ends.
    const League* GetPreviousLeague(const LeagueState& league) const;
    const League* GetNextLeague(const LeagueState& league) const;

private:
    using Type = configuration::LeaderboardType;

    void TellOfPoints(const LeagueState& league, int32_t value, const std::string& source);
    Result<LeagueOutcome> Complete(Type type, const LeagueState& league);
    const League* Neighbour(const LeagueState& league, int step) const;
};

}  // namespace game
