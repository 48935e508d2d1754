#pragma once
#include <glm/vec3.hpp>

#include "run/Activity.h"
#include "run/RewardDefinitions.h"
#include "run/stats/HealingBonusComp.h"

namespace game {

class ILevelRewards {
public:
    virtual ~ILevelRewards() = default;

    // Drops hearts, coins and things. `enemyKilled`: with what the run has planned for this kill.
    virtual void SpawnRewards(const glm::vec3& position, std::int32_t hearts, std::int32_t bigHearts,
                              bool enemyKilled, const RewardDefinitions& additionalDrop) = 0;
    // Coins that the room's floor will yield in addition.
    virtual void AddDroppedSoft(std::int32_t soft) = 0;
    virtual void UpdateScoreView() = 0;
    // With the hero's bonuses.
    virtual void HealPlayer(float amount, HealingType type) = 0;
    virtual Activity StartPlayerShieldActivity(float duration) = 0;
};

}  // namespace game
