/*
 * Declares the controller through which the player claims achievement steps and gets their awards
 * or a refusal.
 */
#pragma once
#include "meta/AMetaController.h"
#include "meta/Result.h"

namespace game {

class AchievementState;

class AchievementsController final : public AMetaController {
public:
    explicit AchievementsController(MetaContext& meta) : AMetaController(meta) {}

    // Claims the current step.
    Result<Awards> TakeStep(AchievementState& achievement);
};

}  // namespace game
