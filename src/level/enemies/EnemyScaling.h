#pragma once
#include "configuration/rules/Enemies.h"
#include "configuration/rules/Raids.h"

namespace game {

class IJourneyCtx;

// How strong the enemies of a room are, compared with their rows in the rules. Their health follows the
// hero's damage, their damage the hero's health.
class EnemyScaling {
public:
    EnemyScaling(const IJourneyCtx& journey, const configuration::RaidsTable::Level& level,
                 const configuration::RaidsTable::Stage& stage)
        : _journey(journey), _level(level), _stage(stage) {}

    float GetEnemyHPBonus() const;
    float GetEnemyDPSBonus() const;
    std::int32_t GetEnemyHP(const configuration::EnemiesTable::Enemy& enemy) const;

    // Of a group of enemies and all whom they bring along when they are hurt or die.
    std::int64_t GetExpectedHP(const std::vector<std::string>& enemies) const;

private:
    using Modifiers = std::vector<configuration::RaidsTable::SpecialScaleParameters>;

    // Nothing when the stage doesn't scale by the player's tries.
    bool HasSpecialScale() const;
    float SpecialFactor(Modifiers modifiers) const;

    const IJourneyCtx& _journey;
    const configuration::RaidsTable::Level& _level;
    const configuration::RaidsTable::Stage& _stage;
};

}  // namespace game
