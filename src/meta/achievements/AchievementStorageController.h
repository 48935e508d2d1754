#pragma once
#include <string>

#include "engine/core/OrderedMap.h"
#include "meta/AMetaController.h"
#include "profile/Enumerations.h"

namespace game {

// Counts for the achievements. Saved by who reports it.
class AchievementStorageController final : public AMetaController {
public:
    using JourneyCounters = engine::OrderedMap<CoreAchievementCounter, int32_t>;

    explicit AchievementStorageController(MetaContext& meta) : AMetaController(meta) {}

    void TrackEventCompleted(const std::string& event);
    void TrackRaidDurationCompleted(int32_t index, float duration);  // seconds
    void TrackPotionUse(int32_t count);                              // drunk at once
    void TrackPotionCreate();
    void TrackInnkeeperTask();
    void TrackSoftGet(int32_t value);
    void TrackSoftSpend(int32_t value);
    void TrackItemChanged();  // its level or rarity
    void TrackDailyRewardTaken();
    void TrackJourneyCounters(const JourneyCounters& counters);
};

}  // namespace game
