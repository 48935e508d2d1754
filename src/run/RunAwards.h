#pragma once
#include "profile/Award.h"
#include "run/JourneyCompletionReward.h"

namespace game {

// What a run has collected, as it is listed to the player: equal materials and hides together.
Awards AwardsOf(const JourneyCompletionReward& reward);

}  // namespace game
