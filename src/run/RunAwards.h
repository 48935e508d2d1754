#pragma once
#include "profile/Award.h"
#include "run/JourneyCompletionReward.h"

namespace game {

// What a run has collected, as the player gets and sees it: equal materials and hides together.
Awards AwardsOf(const JourneyCompletionReward& reward);

}  // namespace game
