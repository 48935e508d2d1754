#pragma once
#include "meta/AMetaController.h"
#include "meta/journey/IMetaCoreController.h"

namespace game {

class MetaCoreController final : public AMetaController, public IMetaCoreController {
public:
    explicit MetaCoreController(MetaContext& meta) : AMetaController(meta) {}

    void EnterRun(const std::string& runId, int32_t gemsSpent) override;
    int32_t GemsSpentInRun() const override;
    Result<> PayInRun(int32_t gems, const std::string& consumer) override;
    void FindGemsInRun(int32_t gems, const std::string& source) override;
    Result<> ReviveFree() override;
    Result<> ReviveForGems() override;
    Later<> ReviveForAd() override;
    Later<> WatchAdForRouletteSpin() override;
    Later<Awards> GetSoftForAds() override;

    Later<Awards> ProcessJourneyRewards(bool withAd) override;
    Awards UntakenRewards() const override;
    Result<Awards> TakeLevelUpRewards() override;

    JourneyRewardState DrawSkippedRun(const std::string& chapter) const override;
    Awards PreviewSkippedRun(const std::string& chapter, const JourneyRewardState& rewards) const override;
    Result<JourneyCompletionResults> SkipJourney(const std::string& chapter,
                                                 const JourneyRewardState& rewards,
                                                 const std::string& consumer) override;

    RaidRewardsPreview BuildRewardsPreview(const std::string& chapter,
                                           configuration::GameDifficulty difficulty) const override;

private:
    Awards Multiply(const Awards& awards) const;
    Result<Awards> TakeLoot(bool multiplied);
};

}  // namespace game
