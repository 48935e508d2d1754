#pragma once
#include "meta/AMetaController.h"
#include "meta/journey/IMetaCoreController.h"

namespace game {

class MetaCoreController final : public AMetaController, public IMetaCoreController {
public:
    explicit MetaCoreController(MetaContext& meta) : AMetaController(meta) {}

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
