#include "hero/shots/HitEffects.h"

#include "hero/AbilityEffects.h"

namespace game {

void ArrowHeadShotAbility::ApplyHitEffect(HitHandler& target) {
    for (const auto id : {PlayerAbilityId::HeadShot, PlayerAbilityId::WeaponHeadShot}) {
        const auto* parameters = ParametersOf<HeadShotParameters>(id);
        if (parameters && target.TryHeadShot(*parameters)) return;
    }
}

void ArrowPoisonAbility::ApplyHitEffect(HitHandler& target) {
    if (const auto* parameters = Parameters<PoisonParameters>()) {
        _level.StartPoisonActivity(&target, AbilityDamage(_level, parameters->PoisonDamageFactor,
                                                          "ARROW POISON - AD: {0} * F: {1} = {2}"));
    }
}

void ArrowFlameAbility::ApplyHitEffect(HitHandler& target) {
    if (const auto* parameters = Parameters<FlameParameters>()) {
        _level.StartFlameActivity(
            &target,
            AbilityDamage(_level, parameters->FlameDamageFactor, "ARROW FLAME - AD: {0} * F: {1} = {2}"),
            parameters->FlameDuration);
    }
}

void ArrowFreezeAbility::ApplyHitEffect(HitHandler& target) {
    const auto* parameters = Parameters<FreezeParameters>();
    if (parameters && Succeeds(parameters->FreezeChance))
        _level.FreezeTarget(&target, parameters->FreezeDuration);
}

void ArrowBoltAbility::ApplyHitEffect(HitHandler& target) {
    const auto* parameters = Parameters<BoltParameters>();
    if (!parameters || !Succeeds(parameters->BoltChance)) return;
    const auto damage = FactorOf(_level.JourneyCtx().AbilitiesDamageBoosted(), parameters->BoltDamageFactor,
                                 "ARROW BOLT - ADB: {0} * F: {1} = {2}");
    StartBolt(_level, target, parameters->BoltRadius, damage, parameters->BoltTargets);
}

}  // namespace game
