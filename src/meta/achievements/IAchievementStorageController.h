#pragma once
#include <string>

#include "engine/core/OrderedMap.h"
#include "profile/Enumerations.h"

namespace game {

// Counts for the achievements. Saved by who reports it.
class IAchievementStorageController {
public:
    using JourneyCounters = engine::OrderedMap<CoreAchievementCounter, int32_t>;

    virtual ~IAchievementStorageController() = default;

    virtual void TrackEventCompleted(const std::string& event) = 0;
    virtual void TrackRaidDurationCompleted(int32_t index, float duration) = 0;  // seconds
    virtual void TrackPotionUse(int32_t count) = 0;                              // drunk at once
    virtual void TrackPotionCreate() = 0;
    virtual void TrackInnkeeperTask() = 0;
    virtual void TrackSoftGet(int32_t value) = 0;
    virtual void TrackSoftSpend(int32_t value) = 0;
    virtual void TrackItemChanged() = 0;  // its level or rarity
    virtual void TrackDailyRewardTaken() = 0;
    virtual void TrackJourneyCounters(const JourneyCounters& counters) = 0;
};

}  // namespace game
