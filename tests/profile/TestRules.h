#pragma once
#include "configuration/rules/LogicalConfiguration.h"

namespace game {

// Rules just large enough for a profile to live by. A test may change them before it makes the profile.
configuration::LogicalConfiguration TestRules();

}  // namespace game
