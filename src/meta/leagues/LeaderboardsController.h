#pragma once
#include "meta/AMetaController.h"
#include "meta/leagues/ILeaderboardsController.h"

namespace game {

class LeaderboardsController final : public AMetaController, public ILeaderboardsController {
public:
    explicit LeaderboardsController(MetaContext& meta) : AMetaController(meta) {}

    void AddRaidsPoints(int32_t value, const std::string& source) override;
    void AddTavernPoints(int32_t value, const std::string& source) override;
    Result<LeagueOutcome> CompleteRaidsLeague() override;
    Result<LeagueOutcome> CompleteTavernLeague() override;
    const League* GetPreviousLeague(const LeagueState& league) const override;
    const League* GetNextLeague(const LeagueState& league) const override;

private:
    using Type = configuration::LeaderboardType;

    void TellOfPoints(const LeagueState& league, int32_t value, const std::string& source);
    Result<LeagueOutcome> Complete(Type type, const LeagueState& league);
    const League* Neighbour(const LeagueState& league, int step) const;
};

}  // namespace game
