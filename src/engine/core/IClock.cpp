/*
 * Reads the device's clocks, and computes manual time as a start plus the whole seconds passed.
 */
#include "engine/core/IClock.h"

#include <chrono>
#include <cmath>

namespace engine {

std::int64_t DeviceClock::UnixTime() const {
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::floor<std::chrono::seconds>(now).count();
}

double DeviceClock::Monotonic() const {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

std::int64_t ManualClock::UnixTime() const { return _start + static_cast<std::int64_t>(std::floor(_passed)); }

// Moves the start and leaves `_passed` alone, so that Monotonic doesn't jump.
void ManualClock::SetUnixTime(std::int64_t unixTime) { _start += unixTime - UnixTime(); }

}  // namespace engine
