#pragma once
#include "run/JourneyCompletionReward.h"
#include "run/RewardDefinitions.h"

namespace game {

class ItemGeneratorService;

// Adds what was picked up to what a run has collected. Random materials are drawn now. Of an experience coin
// only the money is booked.
void Book(JourneyCompletionReward& collected, const RewardDefinition& reward,
          const ItemGeneratorService& generator);

}  // namespace game
