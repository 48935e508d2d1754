/*
 * Saves the expeditions: for each entry its status, hero and progress records, and beside them a
 * duration, an award and a start held once for the whole snapshot.
 */
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "profile/Enumerations.h"

namespace game {

struct ExpeditionProgressSnapshot {
    int32_t RaidIndex = 0;
    int32_t HeroLevel = 0;
    int64_t Duration = 0;
    int64_t StartTimestamp = 0;
};
DESCRIBE(ExpeditionProgressSnapshot, RaidIndex, HeroLevel, Duration, StartTimestamp)

struct ExpeditionSnapshot {
    struct Entry {
        // A new entry starts as NeedInit, not as an expedition under way.
        ExpeditionStatus Status = ExpeditionStatus::NeedInit;
        std::vector<ExpeditionProgressSnapshot> Progess;
        std::string HeroName;
    };

    int64_t CommonDuration = 0;
    int32_t CommonAward = 0;
    int64_t CommonStart = 0;
    // No value differs from a stored list without entries.
    std::optional<std::vector<Entry>> ExpeditionsProgress;
};

DESCRIBE(ExpeditionSnapshot::Entry, Status, Progess, HeroName)
DESCRIBE(ExpeditionSnapshot, CommonDuration, CommonAward, CommonStart, ExpeditionsProgress)

}  // namespace game
