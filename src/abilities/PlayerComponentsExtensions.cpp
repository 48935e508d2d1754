#include "abilities/PlayerComponentsExtensions.h"

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "configuration/rules/ConstantsTable.h"
#include "engine/core/Numbers.h"
#include "run/stats/DamageReductionComp.h"
#include "run/stats/HealingBonusComp.h"
#include "run/stats/HealthComp.h"
#include "run/stats/PlayerDamageRangeSource.h"
#include "run/stats/ValueComp.h"

namespace game {

void Update(HealthComp& health, const PlayerAbilitiesComp& abilities, const AbilitiesService& service,
            int32_t hpValue) {
    const int32_t value =
        engine::AddSaturated(service.Sum(&IHealthValueModifier::HealthValue, abilities), hpValue);
    const float factor = 1 + service.Sum(&IHealthModifier::Health, abilities);
    const float ratio = health.MaxHp() >= 1 ? health.Ratio() : 1;
    health.SetMaxHp(engine::Round(static_cast<float>(value) * factor));
    health.SetHp(engine::Round(ratio * static_cast<float>(health.MaxHp())));
}

void Update(AttackSpeedComp& attackSpeed, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service, float reloadTime) {
    attackSpeed.SetValue(reloadTime / (1 + service.Sum(&IAttackSpeedModifier::AttackSpeed, abilities)));
}

void Update(PlayerDamageRangeSource& damage, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service, const configuration::ConstantsTable& constants) {
    engine::OrderedMap<configuration::AdditionalDamageTarget, double> factors;
    for (const auto& modifier : service.GetModifiers<IDamageToTypeModifier>(abilities)) {
        factors[modifier.Type] += modifier.DamageToTypeFactor;
    }
    PlayerDamageRangeSource::Bonuses bonuses;
    for (const auto& [target, factor] : factors)
        bonuses.AdditionalFactor[target] = static_cast<float>(factor);
    bonuses.DamageValue = service.Sum(&ICoreDamageValueModifier::Damage, abilities);
    bonuses.DamageModifiers = static_cast<float>(
        engine::AddSaturated(1, service.Sum(&ICoreDamageFactorModifier::Damage, abilities)));
    bonuses.DamageBoostModifiers = 1 + service.Sum(&ICoreDamageBoostModifier::Damage, abilities);
    bonuses.CriticalChance =
        service.Sum(&ICriticalChanceModifier::CriticalChance, abilities) + constants.PlayerCriticalChance;
    bonuses.CriticalMultiplier = service.Sum(&ICriticalDamageModifier::CriticalDamage, abilities) +
                                 constants.PlayerCriticalDamageMultiplier;
    damage.SetAbilities(std::move(bonuses));
}

void Update(HealingBonusComp& healing, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service) {
    healing.Reset();
    for (const auto& modifier : service.GetModifiers<IHealingMultiplierModifier>(abilities)) {
        healing.AddMultiplier(modifier.Type, modifier.HealingBonus);
    }
    for (const auto& modifier : service.GetModifiers<IHealingValueModifier>(abilities)) {
        healing.AddAbsolute(modifier.Type, modifier.HealingValue);
    }
}

void Update(EvasionComp& evasion, const PlayerAbilitiesComp& abilities, const AbilitiesService& service) {
    evasion.SetValue(service.Sum(&IEvasionModifier::Evasion, abilities));
}

void Update(DamageReductionComp& reduction, const PlayerAbilitiesComp& abilities,
            const AbilitiesService& service) {
    reduction.Reset();
    for (const auto& modifier : service.GetModifiers<IDamageReductionValueModifier>(abilities)) {
        reduction.AddAbsolute(modifier.Type, modifier.DamageReductionValue);
    }
    for (const auto& modifier : service.GetModifiers<IDamageReductionModifier>(abilities)) {
        reduction.AddMultiplier(modifier.Type, modifier.DamageReduction);
    }
}

int32_t RaisedPay(int32_t coins, const PlayerAbilitiesComp& abilities, const AbilitiesService& service) {
    const float factor = 1 + service.Sum(&ICombatGoldBonusModifier::CombatGoldBonus, abilities);
    return engine::Round(static_cast<float>(coins) * factor);
}

}  // namespace game
