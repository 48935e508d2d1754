#pragma once
#include "engine/core/Describe.h"

namespace game {

// The witch has nothing to remember.
struct WitchSnapshot {};

DESCRIBE(WitchSnapshot)

}  // namespace game
