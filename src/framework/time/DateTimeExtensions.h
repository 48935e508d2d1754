#pragma once
#include "engine/core/SecondsPerDay.h"

namespace framework {

using engine::SecondsPerDay;

// When the UTC day of a moment began; both in Unix seconds.
constexpr std::int64_t GetDateTimestamp(std::int64_t unixTime) {
    const std::int64_t passed = unixTime % SecondsPerDay;
    return unixTime - passed - (passed < 0 ? SecondsPerDay : 0);
}
static_assert(GetDateTimestamp(86399) == 0 && GetDateTimestamp(86400) == 86400 &&
              GetDateTimestamp(-1) == -86400);

}  // namespace framework
