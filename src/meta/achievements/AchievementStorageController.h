#pragma once
#include "meta/AMetaController.h"
#include "meta/achievements/IAchievementStorageController.h"

namespace game {

class AchievementStorageController final : public AMetaController, public IAchievementStorageController {
public:
    explicit AchievementStorageController(MetaContext& meta) : AMetaController(meta) {}

    void TrackEventCompleted(const std::string& event) override;
    void TrackRaidDurationCompleted(int32_t index, float duration) override;
    void TrackPotionUse(int32_t count) override;
    void TrackPotionCreate() override;
    void TrackInnkeeperTask() override;
    void TrackSoftGet(int32_t value) override;
    void TrackSoftSpend(int32_t value) override;
    void TrackItemChanged() override;
    void TrackDailyRewardTaken() override;
    void TrackJourneyCounters(const JourneyCounters& counters) override;
};

}  // namespace game
