#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct EventsSnapshot {
    struct Entry {
        std::string Name;
        int32_t AttemptsLeft = 0;
        int32_t HandledBonusAttempts = 0;
        int64_t StartedTimestamp = 0;  // of the window that refilled the attempts
    };

    std::vector<Entry> EventsProgress;
    int32_t AdsRemain = 0;
    int64_t LastAdsSeen = 0;  // the local date for which the ads were refilled, as if in UTC
};

DESCRIBE(EventsSnapshot::Entry, Name, AttemptsLeft, HandledBonusAttempts, StartedTimestamp)
DESCRIBE(EventsSnapshot, EventsProgress, AdsRemain, LastAdsSeen)

}  // namespace game
