#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"

namespace game {

struct EventsSnapshot {
    // An opening, or the time after one.
    struct Period {
        int64_t Start = 0;
        int32_t AttemptsUsed = 0;
    };
    struct Entry {
        std::string Name;
        int32_t AttemptsLeft = 0;
        int32_t HandledBonusAttempts = 0;
        int64_t StartedTimestamp = 0;  // of the window that refilled the attempts
        std::vector<Period> Periods;   // the one that the attempts belong to, then those played before
    };

    std::vector<Entry> EventsProgress;
    int32_t AdsRemain = 0;
    int64_t LastAdsSeen = 0;  // the local date for which the ads were refilled, as if in UTC
};

DESCRIBE(EventsSnapshot::Period, Start, AttemptsUsed)
DESCRIBE(EventsSnapshot::Entry, Name, AttemptsLeft, HandledBonusAttempts, StartedTimestamp, Periods)
DESCRIBE(EventsSnapshot, EventsProgress, AdsRemain, LastAdsSeen)

}  // namespace game
