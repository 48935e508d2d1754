#pragma once
#include "configuration/rules/Raids.h"
#include "meta/AMetaController.h"
#include "meta/journey/CompletedJourney.h"
#include "meta/journey/JourneyCompletionResults.h"

namespace game {

class ExperienceState;

// Takes over what a run has achieved. Made for one run, within an operation.
class JourneyCommit final : public AMetaController {
public:
    JourneyCommit(MetaContext& meta, const CompletedJourney& run) : AMetaController(meta), _run(run) {}

    Result<JourneyCompletionResults> Commit();

    // What the chapter named in the results is worth, and the levels before and after.
    static void AddExperience(ExperienceState& experience, JourneyCompletionResults& results);

private:
    using Raid = configuration::RaidsConfiguration::Raid;

    void CountKills();
    void CountProgress(const Raid& raid, JourneyCompletionResults& results);
    int32_t LeaguePoints(const Raid& raid) const;

    const CompletedJourney& _run;
};

}  // namespace game
