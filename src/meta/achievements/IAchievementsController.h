#pragma once
#include "meta/Result.h"

namespace game {

class AchievementState;

class IAchievementsController {
public:
    virtual ~IAchievementsController() = default;
    // Claims the current step.
    virtual Result<Awards> TakeStep(AchievementState& achievement) = 0;
};

}  // namespace game
