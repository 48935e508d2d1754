/*
 * Adds points to the raids and tavern leagues, closes leagues that are over and finds the leagues
 * next to a given one. The scores live in the profile's leaderboards; this class wraps each change
 * in DoUnsaved or Do and reports it to analytics. Raids and tavern share the private helpers and
 * differ only in the part of the profile they touch.
 */
#include "meta/leagues/LeaderboardsController.h"

#include "configuration/rules/LogicalConfiguration.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "profile/MetaState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "services/analytics/WrapperAnalyticsService.h"

namespace game {

void LeaderboardsController::AddRaidsPoints(int32_t value, const std::string& source) {
    DoUnsaved([&] {
        // The points go in before the report, so analytics gets the score and place that include
        // them.
        Profile.Leaderboards->AddRaidsPoints(value);
        TellOfPoints(Profile.Leaderboards->Raids(), value, source);
    });
}

void LeaderboardsController::AddTavernPoints(int32_t value, const std::string& source) {
    DoUnsaved([&] {
        Profile.Leaderboards->AddTavernPoints(value);
        TellOfPoints(Profile.Leaderboards->Tavern(), value, source);
    });
}

void LeaderboardsController::TellOfPoints(const LeagueState& league, int32_t value,
                                          const std::string& source) {
    const League* row = league.Configuration();
    // Without a row there is no type or id to report; the points have been added all the same.
    if (!row) return;
    // Score and place are copied now, so the report doesn't depend on later changes to the league.
    Tell([=, score = league.PlayerScore(), place = league.PlayerPlace()](auto& to) {
        to.TrackLeaderboardScore(value, row->Type, row->Id, score, place, source);
    });
}

Result<LeagueOutcome> LeaderboardsController::CompleteRaidsLeague() {
    return Complete(Type::Raids, Profile.Leaderboards->Raids());
}

Result<LeagueOutcome> LeaderboardsController::CompleteTavernLeague() {
    return Complete(Type::Tavern, Profile.Leaderboards->Tavern());
}

Result<LeagueOutcome> LeaderboardsController::Complete(Type type, const LeagueState& league) {
    return Do([&]() -> Result<LeagueOutcome> {
        // Read before the league is completed, because completing it can move the same league
        // state to another row. The report below reads that state again afterwards for the league
        // entered.
        const League* left = league.Configuration();
        auto outcome = type == Type::Raids ? Profile.Leaderboards->CompleteRaidsLeague()
                                           : Profile.Leaderboards->CompleteTavernLeague();
        // No outcome means there was nothing to complete: no report is sent and no awards are
        // given.
        if (!outcome) return Refusal::Unavailable;
        Tell([=, entered = league.Configuration(), score = outcome->Score,
              result = outcome->Result](auto& to) {
            to.TrackLeagueCompleted(type, score, engine::ToText(result), left->Id, entered->Id);
        });
        // What was really given is put into the outcome, so the caller can show it without working
        // out the awards again.
        outcome->Given = Meta.Common().ProcessAwards(Meta.Common().GetAwards(outcome->Awards), "LEAGUE");
        return *outcome;
    });
}

// Finds the league by the address of its row, not by its id, so the state must point into these
// very tables. Neighbours follow the order of the rows, and the two tables never mix.
const LeaderboardsController::League* LeaderboardsController::Neighbour(const LeagueState& league,
                                                                        int step) const {
    for (const auto* leagues : {&Rules.Leaderboards.Raids, &Rules.Leaderboards.Tavern}) {
        for (std::size_t i = 0; i < leagues->size(); ++i) {
            // With 5 leagues, position 4 and step 1 give 5, which is out of range and so null.
            // Position 0 and step -1 give the largest size_t, which the same test catches.
            const std::size_t other = i + static_cast<std::size_t>(step);  // wraps below the first
            if (&(*leagues)[i] == league.Configuration())
                return other < leagues->size() ? &(*leagues)[other] : nullptr;
        }
    }
    // Reached when the state has no row, or one outside both tables.
    return nullptr;
}

const LeaderboardsController::League* LeaderboardsController::GetPreviousLeague(
    const LeagueState& league) const {
    return Neighbour(league, -1);
}

const LeaderboardsController::League* LeaderboardsController::GetNextLeague(const LeagueState& league) const {
    return Neighbour(league, 1);
}

}  // namespace game
