/*
 * Applies what abilities add to a hit, such as poison, flame, freezing or a bolt. Each effect
 * reads its parameters first and does nothing when they are null.
 */
#include "hero/shots/HitEffects.h"

#include "hero/AbilityEffects.h"

namespace game {

void ArrowHeadShotAbility::ApplyHitEffect(HitHandler& target) {
    // Both ids are tried in turn with their own parameters, and the first success returns, so one
    // hit gives at most one head shot.
    for (const auto id : {PlayerAbilityId::HeadShot, PlayerAbilityId::WeaponHeadShot}) {
        const auto* parameters = ParametersOf<HeadShotParameters>(id);
        if (parameters && target.TryHeadShot(*parameters)) return;
    }
}

void ArrowPoisonAbility::ApplyHitEffect(HitHandler& target) {
    if (const auto* parameters = Parameters<PoisonParameters>()) {
        Level().StartPoisonActivity(&target, AbilityDamage(Level(), parameters->PoisonDamageFactor,
                                                           "ARROW POISON - AD: {0} * F: {1} = {2}"));
    }
}

void ArrowFlameAbility::ApplyHitEffect(HitHandler& target) {
    if (const auto* parameters = Parameters<FlameParameters>()) {
        Level().StartFlameActivity(
            &target,
            AbilityDamage(Level(), parameters->FlameDamageFactor, "ARROW FLAME - AD: {0} * F: {1} = {2}"),
            parameters->FlameDuration);
    }
}

void ArrowFreezeAbility::ApplyHitEffect(HitHandler& target) {
    const auto* parameters = Parameters<FreezeParameters>();
    // The chance is rolled anew for each hit, and only when there are parameters.
    if (parameters && Succeeds(parameters->FreezeChance))
        Level().FreezeTarget(&target, parameters->FreezeDuration);
}

void ArrowBoltAbility::ApplyHitEffect(HitHandler& target) {
    const auto* parameters = Parameters<BoltParameters>();
    if (!parameters || !Succeeds(parameters->BoltChance)) return;
    // Takes the boosted abilities damage as its base, whereas poison and flame go through
    // AbilityDamage.
    const auto damage = FactorOf(Level().JourneyCtx().AbilitiesDamageBoosted(), parameters->BoltDamageFactor,
                                 "ARROW BOLT - ADB: {0} * F: {1} = {2}");
    StartBolt(Level(), target, parameters->BoltRadius, damage, parameters->BoltTargets);
}

}  // namespace game
