/*
 * Holds the saved totals from which achievements are measured: plain counters, and maps keyed by
 * event, raid or counter.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"
#include "profile/Enumerations.h"

namespace game {

struct AchievementStorageSnapshot {
    // The maps are optional, so one that was never stored can be told from an empty one.
    std::optional<engine::OrderedMap<std::string, int32_t>> Events;           // by name
    std::optional<engine::OrderedMap<int32_t, int32_t>> RaidsCompletionTime;  // seconds, by raid index
    std::optional<engine::OrderedMap<CoreAchievementCounter, int32_t>> CoreCounters;
    int32_t PotionUse = 0;
    int32_t PotionUseMultiple = 0;
    int32_t PotionCreate = 0;
    int32_t InnkeeperTasks = 0;
    int32_t SoftGet = 0;
    int32_t SoftSpend = 0;
    int32_t DailiesCompleted = 0;
    // Starts at the largest value, so that any real time is smaller and a minimum taken with it
    // gives that time.
    int32_t MinimumRaidTimeOverall = INT32_MAX;  // no raid completed yet
};

DESCRIBE(AchievementStorageSnapshot, Events, RaidsCompletionTime, CoreCounters, PotionUse, PotionUseMultiple,
         PotionCreate, InnkeeperTasks, SoftGet, SoftSpend, DailiesCompleted, MinimumRaidTimeOverall)

}  // namespace game
