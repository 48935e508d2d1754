#pragma once
#include "profile/JourneyProgressState.h"

namespace game {

// What was collected in a run so far, in the order of collecting; the player's when it ends.
using JourneyCompletionReward = JourneyRewardState;

}  // namespace game
