#pragma once
#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/SecondsPerDay.h"

namespace game {

// In seconds.
constexpr int64_t Hour = 3600, Day = engine::SecondsPerDay;

// Rules just large enough for a profile to live by. A test may change them before it makes the profile.
configuration::LogicalConfiguration TestRules();

}  // namespace game
