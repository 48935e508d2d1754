#include "hero/level_abilities/LastingAbilities.h"

#include "configuration/GameConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Numbers.h"
#include "hero/AbilityEffects.h"
#include "run/stats/SimpleDamageSources.h"

namespace game {

void RoomPoisonAbility::OnEnemyArrived(IAbilityTarget& enemy) {
    if (const auto* parameters = Parameters<PoisonParameters>()) {
        Level().StartPoisonActivity(enemy.HitHandler(),
                                    AbilityDamage(Level(), parameters->PoisonDamageFactor));
    }
}

void FlameAuraAbility::Apply() {
    const auto* parameters = Parameters<FlameAuraParameters>();
    const auto* own = ParametersOf<FlameAuraParameters>(PlayerAbilityId::Hero7_ArmorFlame);
    // The stronger fire counts.
    if (!parameters || (own && own->FlameDamageFactor > parameters->FlameDamageFactor)) parameters = own;
    if (!parameters) return;
    const auto damage = AbilityDamage(Level(), parameters->FlameDamageFactor);
    _owner.Add(_player.StartIterateEnemiesAroundActivity(
        parameters->FlameAuraRadius,
        [&level = Level(), damage, duration = parameters->FlameDuration](HitHandler& target) {
            level.StartFlameActivity(&target, damage, duration);
        }));

    const auto& effect = Journey().GameCtx().GameConfig().View().Player.FlameAuraEffect;
    if (effect.empty()) return;
    _owner.Add(Level().StartVisualEffectActivity(effect, {.Parent = Level().PlayerPivotRefComp().Val,
                                                          .Position = {0, 0.07f, 0},
                                                          .Scale = parameters->FlameAuraRadius}));
}

void FirePlumeAbility::Apply() {
    const auto* parameters = Parameters<FirePlumeParameters>();
    if (!parameters) return;
    const auto full =
        Journey().PlayerDamageRange()->GetFullDamage(configuration::AdditionalDamageTarget::None);
    Level().StartPuddleSpawnActivity(parameters->Radius, parameters->SpawnDistance, parameters->Duration,
                                     parameters->BurningDuration,
                                     engine::Round(parameters->PlumeDamageFactor * static_cast<float>(full)));
}

void FlyingSwordsAbility::Apply() {
    const auto* parameters = Parameters<FlyingSwordsParameters>();
    if (!parameters) return;
    const auto& logic = Journey().GameCtx().GameConfig().Logic();
    FlyingSwordSettings settings;
    settings.Pivot = Level().PlayerPivotRefComp().Val;
    settings.TargetPickerRadius = parameters->TriggerRange;
    settings.SpawnRate = parameters->Rate;
    settings.ProjectileView = logic.Constants.FlyingSwordView;
    settings.Damage =
        std::make_shared<FactorDamageRangeSource>(Journey().PlayerDamageRange(), parameters->DamageFactor);
    settings.ProjectileBehaviour =
        logic.Projectiles.Behaviours.Find(configuration::RowKey(logic.Constants.FlyingSwordBehaviour));
    Level().StartFlyingSwordSpawnerActivity(std::move(settings));
}

void InvincibilityStarAbility::Apply() {
    if (const auto* parameters = Parameters<InvincibilityStarParameters>()) {
        _player.StartInvincibilityStarActivity(parameters->Duration, parameters->Cooldown);
    }
}

}  // namespace game
