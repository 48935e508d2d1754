#pragma once
#include <cstdint>

namespace game {

// A moment of the game's clock. Rules ask for the Timestamp.
class TimeInfo {
public:
    TimeInfo() = default;
    TimeInfo(int64_t deviceTime, int64_t timestampOffset, int64_t timezoneOffset)
        : _timestamp(deviceTime), _timestampOffset(timestampOffset), _timezoneOffset(timezoneOffset) {}

    int64_t Timestamp() const { return _timestamp + _timestampOffset; }  // Unix seconds
    // By how many seconds the game runs ahead of the device.
    int64_t TimestampOffset() const { return _timestampOffset; }
    // Seconds east of UTC, when the game started.
    int64_t TimezoneOffset() const { return _timezoneOffset; }

    bool operator==(const TimeInfo&) const = default;

private:
    int64_t _timestamp = 0;
    int64_t _timestampOffset = 0;
    int64_t _timezoneOffset = 0;
};

}  // namespace game
