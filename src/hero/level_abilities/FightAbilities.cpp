/*
 * Abilities that answer a fight's events: some act when an enemy is killed, others when one hits
 * the hero. Each asks for its parameters first and does nothing when there are none. Those with a
 * chance roll for it next, and then the effect is handed to the level or to the player, which
 * carry it out.
 */
#include "hero/level_abilities/FightAbilities.h"

#include "configuration/constants/Layers.h"
#include "engine/core/Numbers.h"
#include "hero/AbilityEffects.h"
#include "run/IJourneyCtx.h"
#include "run/stats/SimpleDamageSources.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

using configuration::Constants::Layers::MaskEnemy;

constexpr int NovaShots = 8;
constexpr float NovaLifetime = 10;  // seconds

}  // namespace

// The blast is centred on the killed enemy, and its radius also serves as the scale of the visual
// effect, so a change to the radius alters both.
void ExplosionDamageAbility::OnEnemyKilled(IAbilityTarget& enemy) {
    const auto* parameters = Parameters<ExplosionDamageParameters>();
    if (!parameters) return;
    const glm::vec3 position = enemy.Pivot()->Position();
    Level().SpawnVisualEffect("death_bomb", {.Position = position, .Scale = parameters->ExplosionRadius});
    Level().MakeAreaDamage(position, parameters->ExplosionRadius,
                           ConstantDamageRangeSource(Journey().AbilitiesDamage()), parameters->DamageFactor,
                           DamageType::Default, DamageElement::Physical, MaskEnemy, nullptr);
}

void ExplosionFreezeAbility::OnEnemyKilled(IAbilityTarget& enemy) {
    const auto* parameters = Parameters<ExplosionFreezeParameters>();
    if (!parameters) return;
    Level().IterateTargetsAround(enemy.Pivot()->Position(), parameters->ExplosionRadius, MaskEnemy,
                                 [&](HitHandler& target) {
                                     // Rolled for each target separately, so one blast may freeze
                                     // some and spare others.
                                     if (Succeeds(parameters->FreezeChance))
                                         Level().FreezeTarget(&target, parameters->FreezeDuration);
                                 });
}

void DeathNovaAbility::OnEnemyKilled(IAbilityTarget& enemy) {
    const auto* parameters = Parameters<DeathNovaParameters>();
    if (!parameters) return;
    const glm::vec3 position = enemy.Pivot()->Position();
    for (int i = 0; i < NovaShots; ++i) {
        // Spreads the shots evenly over a full circle: eight of them stand 45 degrees apart. Shot
        // 0 flies along +z and shot 2, at 90 degrees, along +x; the height stays 0, so all fly
        // level.
        const float angle = glm::radians(360.0f / NovaShots * static_cast<float>(i));
        _player.SpawnDeathNovaBullet(position, {std::sin(angle), 0, std::cos(angle)}, NovaLifetime, 0,
                                     parameters->DamageFactor, parameters->ExplosionRadius);
    }
}

void BloodthirstAbility::OnEnemyKilled(IAbilityTarget&) {
    const auto* parameters = Parameters<BloodthristParameters>();
    if (!parameters) return;
    // Rounded up, so that even a small share heals at least one point: 0.015 of 150 is 2.25 and
    // heals 3. A share of 0 heals nothing and is left out below.
    const auto amount =
        engine::Ceiling(parameters->RegenAfterKill * static_cast<float>(Journey().PlayerHp()->MaxHp()));
    if (amount > 0) Level().HealPlayer(static_cast<float>(amount), HealingType::Bloodthrist);
}

void FreezeAttackersAbility::OnHitByEnemy(IAbilityTarget& enemy) {
    const auto* parameters = Parameters<FreezeParameters>();
    // The order matters: the chance can only be read once the parameters are known to exist.
    if (!parameters || !Succeeds(parameters->FreezeChance)) return;
    Level().FreezeTarget(enemy.HitHandler(), parameters->FreezeDuration);
}

// The attacker isn't used: the chain starts from the hero's pivot and is bounded by the radius and
// the number of targets, so it isn't bound to hit the one who struck him.
void ShockAttackersAbility::OnHitByEnemy(IAbilityTarget&) {
    const auto* parameters = Parameters<BoltParameters>();
    if (!parameters || !Succeeds(parameters->BoltChance)) return;
    Level().MakeChainBoltHit(Level().PlayerPivotRefComp().Val, nullptr, parameters->BoltRadius,
                             AbilityDamage(Level(), parameters->BoltDamageFactor), parameters->BoltTargets,
                             MaskEnemy);
}

}  // namespace game
