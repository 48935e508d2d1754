/*
 * Shared helpers for abilities: a chance roll, a damage factor in whole points, and a chain bolt
 * that starts from a target just hit.
 */
#include "hero/AbilityEffects.h"

#include "configuration/constants/Layers.h"
#include "engine/core/Format.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "run/IJourneyCtx.h"

namespace game {

// The comparison includes the upper end, so a chance of 1 succeeds on any roll.
bool Succeeds(float chance) { return engine::Platform::Current().Random->Range(0.0f, 1.0f) <= chance; }

std::int32_t FactorOf(std::int32_t damage, float factor, std::string_view line) {
    // Rounded up: a factor of 0.25 on 10 damage gives 2.5 and so 3.
    const std::int32_t result = engine::Ceiling(factor * static_cast<float>(damage));
    // Text is built only when it was asked for and the log would take it.
    if (!line.empty() && engine::Log::Minimum() == engine::LogLevel::Log) {
        engine::Log::Info(engine::Format(line, damage, factor, result));
    }
    return result;
}

std::int32_t AbilityDamage(const ILevelCtx& level, float factor, std::string_view line) {
    return FactorOf(level.JourneyCtx().AbilitiesDamage(), factor, line);
}

void StartBolt(ILevelCtx& level, HitHandler& target, float radius, std::int32_t damage, std::int32_t hits) {
    const IAbilityTarget* enemy = level.GetAbilityTargetByHitHandlerId(target.GetId());
    if (!enemy || !enemy->Pivot()) return;
    level.MakeChainBoltHit(enemy->Pivot(), &target, radius, damage, hits,
                           configuration::Constants::Layers::MaskEnemy);
}

}  // namespace game
