/*
 * Makes one final class from each row, with the values of one level as plain members. Some values
 * are inherited from the modifiers and some are the class's own; AbilitiesReflectionHandler joins
 * both into one list of members. AbilitiesService has the parser make an object for each level
 * from that list and a text of the rules, and later fills descriptions by looking up the same
 * names. Code that knows the class can ask the service for it and read the members directly.
 * MainValue is the one value shown without naming it.
 */
#pragma once
#include "abilities/AAbilityParameters.h"
#include "abilities/AbilityModifiers.h"

// The parameters of all abilities: a row gives the class, its main value, the changes to the hero whose
// values it holds, and its other values. Durations are in seconds, distances in metres, factors and chances 1
// for 100%. PlayerAbilityId.h says which ability has which.
namespace game {

// The main value is an expression pasted into the body of MainValue, so it can use own and
// inherited values as well as the helpers of AAbilityParameters. AsPercents(AttackSpeed) gives
// "25%" for 0.25. NoMainValue() never returns, but its std::string result lets it stand in the
// same return statement. OwnValues lists only what the row itself declares; the inherited values
// are added from the modifiers by Describe, which puts them first. In FirePlumeParameters,
// PlayerMovementSpeedFactor thus comes before SpawnDistance. A list of own values may be left out,
// as in AttackSpeedParameters.
#define PARAMETERS(Name, mainValue, modifiers, ...)                        \
    struct Name final : AModifyingParameters<WITHOUT_BRACKETS modifiers> { \
        DECLARE_VALUES(__VA_ARGS__)                                        \
        std::string MainValue() const override { return mainValue; }       \
        static std::span<const engine::Member> OwnValues() {               \
            DESCRIBE_MEMBERS(Name, VALUE_NAMES(__VA_ARGS__))               \
            return engine::Listed(members);                                \
        }                                                                  \
    };
// The modifiers come in brackets so that their commas don't split the arguments of PARAMETERS. Put
// in front of such a list, this macro takes the brackets as its own and leaves the content:
// (ICriticalChanceModifier, ICriticalDamageModifier) becomes two template arguments, and ()
// becomes none, which gives AModifyingParameters<>. It can stand below PARAMETERS because macros
// are expanded where a row uses them, but it has to stay defined until the last row.
#define WITHOUT_BRACKETS(...) __VA_ARGS__

// Whether a value is inherited or declared here decides what it does. Only inherited ones reach
// GetModifiers and Sum, and only modifiers add to the characteristics of an ability.
// HealingParameters has its own HealthValue, so it adds nothing to the sum over
// IHealthValueModifier, while HealthValueParameters does. An own value with the name of an
// inherited one would hide it, so names have to differ within a row. AsInteger cuts off the
// fraction: a Duration of 2.5 is shown as "2". With several modifiers one value stands for all, as
// FireDamageFactor does in EffectiveElementalDurationParameters.
PARAMETERS(AttackSpeedParameters, AsPercents(AttackSpeed), (IAttackSpeedModifier))
PARAMETERS(BlacksmithParameters, AsPercents(MaterialReduction), (), (float, MaterialReduction))
PARAMETERS(BloodthristParameters, AsPercents(RegenAfterKill), (), (float, RegenAfterKill))
PARAMETERS(BoltParameters, AsPercents(BoltDamageFactor), (), (int32_t, BoltTargets), (float, BoltRadius),
           (float, BoltDamageFactor), (float, BoltChance))
PARAMETERS(CleverParameters, AsPercents(ExperienceBonus), (ICombatExperienceModifier), (int32_t, MaxLevel))
PARAMETERS(CombatGoldBonusParameters, AsPercents(CombatGoldBonus), (ICombatGoldBonusModifier))
PARAMETERS(CoreDamageBoostParameters, AsPercents(Damage), (ICoreDamageBoostModifier))
PARAMETERS(CoreDamageFactorParameters, AsPercents(Damage), (ICoreDamageFactorModifier))
PARAMETERS(CoreDamageValueParameters, AsInteger(Damage), (ICoreDamageValueModifier))
PARAMETERS(CriticalStrikeParameters, AsPercents(CriticalChance),
           (ICriticalChanceModifier, ICriticalDamageModifier))
PARAMETERS(CurrencySoftValueParameters, AsInteger(SoftCurrencyValue), (), (int32_t, SoftCurrencyValue))
PARAMETERS(DamageReductionParameters, AsPercents(DamageReduction), (IDamageReductionModifier))
PARAMETERS(DamageReductionValueParameters, AsInteger(DamageReductionValue), (IDamageReductionValueModifier))
PARAMETERS(DamageSphereBoltParameters, AsPercents(BoltDamageFactor), (), (float, SphereDamageFactor),
           (int32_t, BoltTargets), (float, BoltRadius), (float, BoltDamageFactor), (float, BoltChance))
PARAMETERS(DamageSphereFireParameters, AsPercents(SphereDamageFactor), (), (float, SphereDamageFactor),
           (float, FlameDamageFactor), (float, FlameDuration))
PARAMETERS(DamageSphereIceParameters, "", (), (float, SphereDamageFactor), (float, FreezeDuration),
           (float, FreezeChance))
PARAMETERS(DamageSpherePoisonParameters, AsPercents(SphereDamageFactor), (), (float, SphereDamageFactor),
           (float, PoisonDamageFactor))
PARAMETERS(DamageToTypeParameters, AsPercents(DamageToTypeFactor), (IDamageToTypeModifier))
PARAMETERS(DeathNovaParameters, AsPercents(DamageFactor), (), (float, ExplosionRadius), (float, DamageFactor))
PARAMETERS(EffectiveElementalDurationParameters, AsPercents(FireDamageFactor),
           (IFireDamageModifier, IPoisonDamageModifier, IIceDurationModifier, ILightningDamageModifier))
PARAMETERS(EmptyParameters, "", ())
PARAMETERS(EnemyRicochetParameters, AsPercents(DamageFactor), (), (int32_t, Bounces), (float, Range),
           (float, DamageFactor))
PARAMETERS(EnergyParameters, AsInteger(Energy), (IEnergyModifier))
PARAMETERS(EquipmentBonusParameters, AsPercents(EquipmentBonus), (IEquipmentEnhancementModifier))
PARAMETERS(EvasionParameters, AsPercents(Evasion), (IEvasionModifier))
PARAMETERS(ExplosionDamageParameters, AsPercents(DamageFactor), (), (float, ExplosionRadius),
           (float, DamageFactor))
PARAMETERS(ExplosionFreezeParameters, AsPercents(FreezeChance), (), (float, ExplosionRadius),
           (float, FreezeDuration), (float, FreezeChance))
PARAMETERS(FirePlumeParameters, AsPercents(PlumeDamageFactor), (IPlayerMovementSpeedModifier),
           (float, SpawnDistance), (float, Radius), (float, PlumeDamageFactor), (float, Duration),
           (float, BurningDuration))
PARAMETERS(FlameAuraParameters, AsPercents(FlameDamageFactor), (), (float, FlameAuraRadius),
           (float, FlameDamageFactor), (float, FlameDuration))
PARAMETERS(FlameParameters, AsPercents(FlameDamageFactor), (), (float, FlameDamageFactor),
           (float, FlameDuration))
PARAMETERS(FlyingSwordsParameters, AsPercents(DamageFactor), (), (float, Rate), (float, DamageFactor),
           (float, TriggerRange))
PARAMETERS(ForwardShotParameters, AsPercents(Damage), (ICoreDamageBoostModifier))
PARAMETERS(FreezeParameters, AsPercents(FreezeChance), (), (float, FreezeDuration), (float, FreezeChance))
PARAMETERS(HeadShotParameters, AsPercents(HeadShotChance), (), (float, HeadShotChance),
           (float, HeadShotPercents))
PARAMETERS(HealingMultiplierParameters, AsPercents(HealingBonus), (IHealingMultiplierModifier))
PARAMETERS(HealingParameters, AsInteger(HealthValue), (), (int32_t, HealthValue))
PARAMETERS(HealingValueParameters, AsInteger(HealingValue), (IHealingValueModifier))
PARAMETERS(HealthBoostParameters, AsPercents(Health), (IHealthModifier))
PARAMETERS(HealthPercentageBonusParameters, AsPercents(MaximumBonus), (), (float, MaximumBonus))
PARAMETERS(HealthValueParameters, AsInteger(HealthValue), (IHealthValueModifier))
PARAMETERS(InvincibilityStarParameters, AsInteger(Duration), (), (float, Duration), (float, Cooldown))
PARAMETERS(MetaDamageParameters, AsPercents(Damage), (IMetaDamageModifier))
PARAMETERS(MetaDamageValueParameters, AsInteger(DamageValue), (IMetaDamageValueModifier))
PARAMETERS(MultiShotParameters, AsPercents(AttackSpeed), (ICoreDamageBoostModifier, IAttackSpeedModifier))
PARAMETERS(PenetrationParameters, AsPercents(DamageFactor), (), (float, DamageFactor))
PARAMETERS(PetAttackSpeedParameters, AsPercents(PetAttackSpeed), (IPetAttackSpeedModifier))
PARAMETERS(PetCriticalChanceParameters, AsPercents(PetCriticalChance), (IPetCriticalChanceModifier))
PARAMETERS(PetDamageFactorParameters, AsPercents(PetDamageFactor), (IPetDamageFactorModifier))
PARAMETERS(PetDamageValueParameters, AsInteger(PetDamageValue), (IPetDamageValueModifier))
PARAMETERS(PetEfficiencyParameters, AsPercents(PetDamageFactor), (IPetEfficiencyModifier))
PARAMETERS(PetPlayerDamageParameters, AsPercents(PetPlayerDamage), (IPetPlayerDamageModifier))
PARAMETERS(PlayerMovementMovementSpeedParameters, AsPercents(PlayerMovementSpeedFactor),
           (IPlayerMovementSpeedModifier))
PARAMETERS(PlayerProjectileHomingSpeedParameters, AsPercents(ProjectileHomingValue),
           (IProjectileHomingValueModifier))
PARAMETERS(PoisonParameters, AsPercents(PoisonDamageFactor), (), (float, PoisonDamageFactor))
PARAMETERS(RotatingSwordBoltParameters, NoMainValue(), (), (float, SwordDamageFactor), (int32_t, BoltTargets),
           (float, BoltRadius), (float, BoltDamageFactor), (float, BoltChance))
PARAMETERS(RotatingSwordFireParameters, NoMainValue(), (), (float, SwordDamageFactor),
           (float, FlameDamageFactor), (float, FlameDuration))
PARAMETERS(RotatingSwordIceParameters, NoMainValue(), (), (float, SwordDamageFactor), (float, FreezeDuration),
           (float, FreezeChance))
PARAMETERS(RotatingSwordPoisonParameters, NoMainValue(), (), (float, SwordDamageFactor),
           (float, PoisonDamageFactor))
PARAMETERS(ShieldGuardParameters, "", ())
PARAMETERS(SlowProjectileParameters, AsPercents(ProjectileSpd), (), (float, ProjectileSpd))
PARAMETERS(StrongHeartParameters, AsPercents(HealingBonus),
           (IHealingMultiplierModifier, IHeartsDropRateModifier))
PARAMETERS(TimeParameters, "", (), (float, TimeSeconds))
PARAMETERS(WallRicochetParameters, AsPercents(DamageFactor), (), (int32_t, Bounces), (float, DamageFactor))

#undef PARAMETERS
#undef WITHOUT_BRACKETS

}  // namespace game
