#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "profile/JourneyProgressState.h"

namespace game {

class IGameCtx;

// What a run brings when nobody plays it: the loot that would lie in its rooms, by the odds of a real run.
struct SimulatedRun {
    JourneyRewardState Rewards;
    int32_t EnemiesKilled = 0;
};

// `stages`: so many from the first on.
SimulatedRun SimulateRun(IGameCtx& game, const std::string& chapter, configuration::GameDifficulty difficulty,
                         int32_t stages);

}  // namespace game
