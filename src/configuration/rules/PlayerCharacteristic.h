/*
 * Declares the characteristics and describes their names. Unlike in PlayerAbilityId, the list is
 * written out twice, in the enum and in DESCRIBE_ENUM, so a new member has to be entered in both
 * places.
 */
#pragma once
#include "engine/core/Describe.h"

// What items, talents and abilities change. Documents and sheets hold the members by name, odd spellings
// included.
namespace configuration {

// clang-format off
enum class PlayerCharacteristic {
    // None stands first and is therefore 0, the value of a zero-initialised PlayerCharacteristic.
    // The rest count up by position: HealthValue is 1, DamageValue 2.
    None, HealthValue, DamageValue, DamageValueFlying, DamageValueGround, DamageValueMelee, DamageValueRanged,
    DamageValueCommon, DamageValueBoss, DamageModifier, DamageBoostModifier, DamageToTypeFactor,
    CoreDamageValueModifier, AttackSpeed, CriticalChance, CriticalDamage, HealthModifier, Evasion,
    DamageReduction, HealingBonus, EquipmentEnhancement, EquipmentDamage, EquipmentDamageValue, CoreGoldBonus,
    // Some names, such as PetDamageValue and PetAttackSpeed, also occur in PlayerAbilityId with
    // other numbers. Both enums are scoped, so the names don't clash and neither type converts to
    // the other implicitly.
    CoreExperienceBonus, HeartsDropRate, PetDamageValue, PetDamageFactor, PetAttackSpeed, PlayerMovementSpeed,
    PetCriticalChance, PetPlayerDamage, ProjectileHoming, Energy, PetEfficiency, PoisonDamageFactor,
    IceDurationFactor, FireDamageFactor, LightningDamageFactor
};
// clang-format on
DESCRIBE_ENUM(PlayerCharacteristic, None, HealthValue, DamageValue, DamageValueFlying, DamageValueGround,
              DamageValueMelee, DamageValueRanged, DamageValueCommon, DamageValueBoss, DamageModifier,
              DamageBoostModifier, DamageToTypeFactor, CoreDamageValueModifier, AttackSpeed, CriticalChance,
              CriticalDamage, HealthModifier, Evasion, DamageReduction, HealingBonus, EquipmentEnhancement,
              EquipmentDamage, EquipmentDamageValue, CoreGoldBonus, CoreExperienceBonus, HeartsDropRate,
              PetDamageValue, PetDamageFactor, PetAttackSpeed, PlayerMovementSpeed, PetCriticalChance,
              PetPlayerDamage, ProjectileHoming, Energy, PetEfficiency, PoisonDamageFactor, IceDurationFactor,
              FireDamageFactor, LightningDamageFactor);

}  // namespace configuration
