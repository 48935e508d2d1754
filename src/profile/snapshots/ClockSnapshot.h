#pragma once
#include <cstdint>

#include "engine/core/Describe.h"

namespace game {

// See ClockHistory.
struct ClockSnapshot {
    int64_t Seen = 0;         // the latest second
    int64_t Since = 0;        // it hasn't been set back since
    int64_t PlayedSince = 0;  // seconds, up to some minutes
    int64_t PaidUntil = 0;    // by a clock that was set back; 0: none
    int64_t Withheld = 0;     // seconds of that
};

DESCRIBE(ClockSnapshot, Seen, Since, PlayedSince, PaidUntil, Withheld)

}  // namespace game
