/*
 * Turns Unix times into local dates and clock times and back. The offset from UTC comes from the C
 * library, once the calendar's zone has been selected through the TZ variable, which the whole
 * process shares; the rest is arithmetic on days of 86400 seconds. Calendars of different zones
 * can take turns, as each selects its own zone before it asks.
 */
#include "engine/core/LocalCalendar.h"

#include <cstdlib>
#include <ctime>
#include <filesystem>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/SecondsPerDay.h"

namespace engine {
namespace {

// The C library knows one zone at a time, the one that the environment names; without a name the device's.
void Select(const std::string& zone) {
    // Read once, before the first setenv below, or a selected zone would later pass for the
    // device's.
    static const char* const given = std::getenv("TZ");
    static const std::string device = given ? given : "";
    const std::string& wanted = zone.empty() ? device : zone;
    const char* selected = std::getenv("TZ");
    if (wanted.empty()) {
        if (selected) unsetenv("TZ");
    } else if (!selected || wanted != selected) {
        setenv("TZ", wanted.c_str(), 1);
    }
    tzset();  // also notices a traveller's new zone
}

// Rounds down for b above 0, where / rounds towards zero: second -1 belongs to day -1, not 0.
std::int64_t FloorDivide(std::int64_t a, std::int64_t b) { return a / b - (a % b < 0 ? 1 : 0); }

}  // namespace

LocalCalendar::LocalCalendar(std::string zone) : _zone(std::move(zone)) {
    // The C library takes any name, and unknown ones for UTC.
    const auto file = std::filesystem::path("/usr/share/zoneinfo") / _zone;
    if (!_zone.empty() && !std::filesystem::is_regular_file(file)) {
        throw GameError("Unknown time zone \"" + _zone + "\"");
    }
}

std::int32_t LocalCalendar::UtcOffset(std::int64_t unixTime) const {
    Select(_zone);
    const std::time_t time = unixTime;
    std::tm local{};
    return localtime_r(&time, &local) ? static_cast<std::int32_t>(local.tm_gmtoff) : 0;
}

std::int64_t LocalCalendar::DateOf(std::int64_t unixTime) const {
    return FloorDivide(unixTime + UtcOffset(unixTime), SecondsPerDay);
}

// Noon is the same date in both zones.
std::int64_t LocalCalendar::DateBeginningAt(std::int64_t midnight) const {
    constexpr std::int64_t Noon = 12 * 60 * 60;
    return DateOf(AddSaturated(midnight, Noon));
}

std::int32_t LocalCalendar::SecondOfDay(std::int64_t unixTime) const {
    const std::int64_t local = unixTime + UtcOffset(unixTime);
    return static_cast<std::int32_t>(local - FloorDivide(local, SecondsPerDay) * SecondsPerDay);
}

std::int64_t LocalCalendar::TimeOf(std::int64_t date, std::int32_t secondOfDay) const {
    const std::int64_t local = date * SecondsPerDay + secondOfDay;
    const std::int32_t before = UtcOffset(local - SecondsPerDay), after = UtcOffset(local + SecondsPerDay);
    // The later offset counts only if the earlier one contradicts itself. Berlin in autumn, 2:30
    // twice: 7200 still holds at 0:30 UTC, so the first is taken. In spring, 2:30 left out:
    // neither offset fits, and the earlier one gives 1:30 UTC, shown as 3:30.
    const bool changed = UtcOffset(local - before) != before && UtcOffset(local - after) == after;
    return local - (changed ? after : before);
}

std::int32_t LocalCalendar::Weekday(std::int64_t date) {
    constexpr std::int64_t thursday = 4;  // 1 January 1970
    const std::int64_t days = date + thursday;
    // Date -5 gives -1 day, which lies in week -1 and leaves 6, a Saturday.
    return static_cast<std::int32_t>(days - FloorDivide(days, 7) * 7);
}

std::string LocalCalendar::ToText(std::int64_t unixTime) const {
    // Shifted first, so that the conversion to UTC fields yields local ones.
    const std::time_t local = unixTime + UtcOffset(unixTime);
    std::tm parts{};
    char text[64] = "";
    if (gmtime_r(&local, &parts)) std::strftime(text, sizeof text, "%Y-%m-%d %H:%M:%S", &parts);
    return text;
}

}  // namespace engine
