/*
 * Turns each row into a small struct that holds the values of one change and names the
 * characteristic it belongs to. Parameters classes inherit these structs, so one ability can make
 * several changes. AbilitiesReflectionHandler collects the characteristics from them, and
 * AbilitiesService uses those to find the abilities that matter before it casts their parameters
 * to the wanted struct.
 */
#pragma once
#include "abilities/ValueMacros.h"
#include "configuration/rules/FightKinds.h"
#include "configuration/rules/PlayerCharacteristic.h"

// What abilities change about the hero, one row for each kind of change: the characteristic that has to be
// computed anew, and the values. Factors are added up: 0.2 and 0.1 make the hero 30% better. The parameters
// of an ability (AbilityParameters.h) derive from the changes that it makes.
namespace game {

// Changes belongs to the struct and not to an object, so templates such as GetModifiers can read
// it before they have any parameters. Each value is a bracketed pair of type and name, which keeps
// its comma from splitting the arguments of the macro.
#define MODIFIER(Name, characteristic, ...)                                                  \
    struct Name {                                                                            \
        static constexpr auto Changes = configuration::PlayerCharacteristic::characteristic; \
        DECLARE_VALUES(__VA_ARGS__)                                                          \
    };                                                                                       \
    DESCRIBE(Name, VALUE_NAMES(__VA_ARGS__))

// Several rows may share a characteristic: five of the pet rows name PetAttackSpeed. The
// characteristic therefore only narrows the search, and the cast to the struct decides. Value
// names matter beyond C++, as places in descriptions are looked up by them. Names also repeat
// between rows, such as Damage, so a class that inherits two of those can't use the bare name.
// Where a row has a Type, Sum adds up without looking at it; GetModifiers keeps it beside its
// number.
MODIFIER(IAttackSpeedModifier, AttackSpeed, (float, AttackSpeed))
MODIFIER(ICombatExperienceModifier, CoreExperienceBonus, (float, ExperienceBonus))
MODIFIER(ICombatGoldBonusModifier, CoreGoldBonus, (float, CombatGoldBonus))
MODIFIER(ICoreDamageBoostModifier, DamageBoostModifier, (float, Damage))
MODIFIER(ICoreDamageFactorModifier, DamageModifier, (int32_t, Damage))
MODIFIER(ICoreDamageValueModifier, CoreDamageValueModifier, (int32_t, Damage))
MODIFIER(ICriticalChanceModifier, CriticalChance, (float, CriticalChance))
MODIFIER(ICriticalDamageModifier, CriticalDamage, (float, CriticalDamage))
MODIFIER(IDamageReductionModifier, DamageReduction, (float, DamageReduction),
         (configuration::DamageReductionType, Type))
MODIFIER(IDamageReductionValueModifier, DamageReduction, (float, DamageReductionValue),
         (configuration::DamageReductionType, Type))
MODIFIER(IDamageToTypeModifier, DamageToTypeFactor, (float, DamageToTypeFactor),
         (configuration::AdditionalDamageTarget, Type))
MODIFIER(IEnergyModifier, Energy, (int32_t, Energy))
MODIFIER(IEquipmentEnhancementModifier, EquipmentEnhancement, (float, EquipmentBonus))
MODIFIER(IEvasionModifier, Evasion, (float, Evasion))
MODIFIER(IFireDamageModifier, FireDamageFactor, (float, FireDamageFactor))
MODIFIER(IHealingMultiplierModifier, HealingBonus, (float, HealingBonus),
         (configuration::HealingModifierType, Type))
MODIFIER(IHealingValueModifier, HealingBonus, (float, HealingValue),
         (configuration::HealingModifierType, Type))
MODIFIER(IHealthModifier, HealthModifier, (float, Health))
MODIFIER(IHealthValueModifier, HealthValue, (int32_t, HealthValue))
MODIFIER(IHeartsDropRateModifier, HeartsDropRate, (float, HeartsDropRate))
MODIFIER(IIceDurationModifier, IceDurationFactor, (float, IceDurationFactor))
MODIFIER(ILightningDamageModifier, LightningDamageFactor, (float, LightningDamageFactor))
MODIFIER(IMetaDamageModifier, EquipmentDamage, (float, Damage))
MODIFIER(IMetaDamageValueModifier, EquipmentDamageValue, (int32_t, DamageValue))
MODIFIER(IPetAttackSpeedModifier, PetAttackSpeed, (float, PetAttackSpeed))
MODIFIER(IPetCriticalChanceModifier, PetAttackSpeed, (float, PetCriticalChance))
MODIFIER(IPetDamageFactorModifier, PetAttackSpeed, (float, PetDamageFactor))
MODIFIER(IPetDamageValueModifier, PetAttackSpeed, (int32_t, PetDamageValue))
MODIFIER(IPetEfficiencyModifier, PetEfficiency, (float, PetDamageFactor), (float, PetAttackSpeed))
MODIFIER(IPetPlayerDamageModifier, PetAttackSpeed, (float, PetPlayerDamage))
MODIFIER(IPlayerMovementSpeedModifier, PlayerMovementSpeed, (float, PlayerMovementSpeedFactor))
MODIFIER(IPoisonDamageModifier, PoisonDamageFactor, (float, PoisonDamageFactor))
MODIFIER(IProjectileHomingValueModifier, ProjectileHoming, (float, ProjectileHomingValue))

#undef MODIFIER

}  // namespace game
