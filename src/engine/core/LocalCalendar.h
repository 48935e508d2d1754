#pragma once
#include <cstdint>
#include <string>

namespace engine {

// The calendar where the player lives. A local date is the number of days since 1 January 1970, so that dates
// are compared and counted as numbers; that some days have 23 or 25 hours doesn't matter then. Main thread
// only.
class LocalCalendar {
public:
    // zone: a name such as "Europe/Berlin", or empty for the device's zone. An unknown name throws a
    // GameError.
    explicit LocalCalendar(std::string zone = {});

    std::int32_t UtcOffset(std::int64_t unixTime) const;  // seconds, east of Greenwich above 0

    std::int64_t DateOf(std::int64_t unixTime) const;
    // The date that begins at this midnight, also when it was noted in a neighbouring time zone.
    std::int64_t DateBeginningAt(std::int64_t midnight) const;
    std::int32_t SecondOfDay(std::int64_t unixTime) const;  // as clocks show it: 8:00 is 28800 every day

    // When clocks show this second of the date. Of a time that comes twice the first; one that is left out
    // counts as if the clocks had not been changed yet.
    std::int64_t TimeOf(std::int64_t date, std::int32_t secondOfDay = 0) const;

    static std::int32_t Weekday(std::int64_t date);  // Sunday 0 to Saturday 6

    // "2026-01-05 10:00:00"
    std::string ToText(std::int64_t unixTime) const;

private:
    std::string _zone;
};

}  // namespace engine
