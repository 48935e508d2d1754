#pragma once
#include "meta/AMetaController.h"
#include "meta/achievements/IAchievementsController.h"

namespace game {

class AchievementsController final : public AMetaController, public IAchievementsController {
public:
    explicit AchievementsController(MetaContext& meta) : AMetaController(meta) {}

    Result<Awards> TakeStep(AchievementState& achievement) override;
};

}  // namespace game
