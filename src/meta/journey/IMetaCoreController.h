#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "meta/Result.h"
#include "meta/journey/JourneyCompletionResults.h"
#include "meta/journey/RaidRewardsPreview.h"

namespace game {

struct JourneyRewardState;

// What a run asks of the profile while it lasts and when it ends. Revives and payments aren't saved by
// themselves.
class IMetaCoreController {
public:
    virtual ~IMetaCoreController() = default;

    // Whoever goes on with a run begins its last room anew: gems that it has cost or brought since it was
    // saved are given back or taken. `gemsSpent` stands in the saved run; 0 for a new one.
    virtual void EnterRun(const std::string& runId, int32_t gemsSpent) = 0;
    virtual int32_t GemsSpentInRun() const = 0;
    virtual Result<> PayInRun(int32_t gems, const std::string& consumer) = 0;
    virtual void FindGemsInRun(int32_t gems, const std::string& source) = 0;

    virtual Result<> ReviveFree() = 0;
    virtual Result<> ReviveForGems() = 0;
    virtual Later<> ReviveForAd() = 0;
    virtual Later<> WatchAdForRouletteSpin() = 0;
    // The coins of the shop's first lot for a film.
    virtual Later<Awards> GetSoftForAds() = 0;

    // Gives the loot of the run that was committed last, once; a film multiplies some of it. What the player
    // didn't take before the program ended still waits at the next start: see UntakenRewards.
    virtual Later<Awards> ProcessJourneyRewards(bool withAd) = 0;
    // What ProcessJourneyRewards(false) would give; empty when there is nothing.
    virtual Awards UntakenRewards() const = 0;
    // Gives what belongs to the levels that the player has reached, once.
    virtual Result<Awards> TakeLevelUpRewards() = 0;

    // ---- a run that a token plays
    // What a whole run of the chapter would bring now. Changes nothing.
    virtual JourneyRewardState DrawSkippedRun(const std::string& chapter) const = 0;
    // How to show it before it is paid: what was drawn as amounts, and the trophies and items that the
    // chapter may bring.
    virtual Awards PreviewSkippedRun(const std::string& chapter, const JourneyRewardState& rewards) const = 0;
    // Pays the run, counts it, and gives at once what was drawn for it. Only in chapters that the player has
    // completed. The results are those of a real run; nothing of them is left to take.
    virtual Result<JourneyCompletionResults> SkipJourney(const std::string& chapter,
                                                         const JourneyRewardState& rewards,
                                                         const std::string& consumer) = 0;

    // Draws a room for each stage: the hides may differ from call to call.
    virtual RaidRewardsPreview BuildRewardsPreview(const std::string& chapter,
                                                   configuration::GameDifficulty difficulty) const = 0;
};

}  // namespace game
