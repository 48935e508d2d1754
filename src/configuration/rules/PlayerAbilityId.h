/*
 * Declares the ability ids from a single macro list, which is expanded twice: once into the
 * enumerators and once into the names given to DESCRIBE_ENUM, so the two cannot drift apart. No
 * enumerator has an explicit value, so position alone decides the number: ForwardShot is 0,
 * MultiShot is 7, and HeadShot, which opens the second line, is 8. A name put in before HeadShot
 * would make it 9 and shift all later ones, while one appended after Potion_Attack_Perc_4 leaves
 * the existing numbers alone. Each line of the list except the last must end in a backslash, or
 * the macro stops there.
 */
#pragma once
#include "engine/core/Describe.h"

namespace configuration {

// clang-format off
#define PLAYER_ABILITIES \
    ForwardShot, DiagonalShots, SideShots, BackShot, WallRicochet, EnemyRicochet, Penetration, MultiShot, \
    HeadShot, PoisonTouch, Blaze, Freeze, Bolt, DeathBomb, DeathNova, ChillingBlast, CriticalMasterMinor, \
    CriticalMasterMajor, DamageIncreaseMinor, DamageIncreaseMajor, AttackSpeedMinor, AttackSpeedMajor, \
    HealthBoost, StrongHeart, Bloodthirst, BoltCircle, FireCircle, IceCircle, PoisonCircle, BoltSword, \
    FireSword, IceSword, PoisonSword, ShieldGuard, InvincibilityStar, Fury, Rage, Grace, Agility, \
    SlowProjectile, DevilPenalty, DodgeMaster, ArmorEvasion, ArmorHeartsHealingBonus, ArmorDamageReduction, \
    ArmorDamageReductionCollisions, ArmorDamageReductionRanged, ArmorFlame, ArmorFreeze, ArmorPoison, \
    ArmorBolt, WeaponCriticalDamage, WeaponCriticalChance, WeaponDamage, WeaponHeadShot, RingCombatGoldBonus, \
    RingAttackSpeed, RingCriticalChance, RingCriticalDamage, RingDamageIncrease, RingDamageReduction, \
    RingDodgeRate, RingHealthBoost, BraceletCriticalChance, TGlory, TPower_1, TGreatHealth_1, TStoneSkin, \
    TSecondWind, TPower_2, THealMastery, TBountyHunter, TPayday, TFastMove, TAgile, TGreatHealth_2, \
    TBlacksmith, TDodge, TBeastmaster, TEnhanceEquipment, TPower_3, TStoneSkin_2, TSecondWind_2, \
    THealMastery_2, TGreatHealth_3, TCritDamage, TCritChance, TEnergy, WaterWalk, ThroughTheWall, Dwarf, \
    Giant, BoomerangPenetration, BoomerangReturn, ExtraLife, Clever, PetDamageValue, PetAttackSpeed, \
    PetCriticalChance, PetPlayerDamage, HeroMaxHPValueShared, HeroDamageFactor, HeroMaxHPFactorShared, \
    HeroAttackSpeed, HeroSecondMaxHPValue, HeroSecondDamage, HeroSecondStrongHeart, HeroSecondCritChance, \
    Hero1_MaxHPValue, Hero1_DamageToRanged, Hero1_MaxHPFactor, Hero1_AttackSpeed, Hero2_MaxHPValue, \
    Hero2_DamageToGround, Hero2_HealingFactor, Hero2_CriticalChance, Hero3_IronBulwark, Hero3_MaxHPValue, \
    Hero3_DamageToFlying, Hero3_MaxHPFactor, Hero3_AttackSpeed, Hero4_BountyHunter, Hero4_MaxHPValue, \
    Hero4_DamageToMelee, Hero4_MaxHPFactor, Hero4_DamageFactor, Hero5_FastMovement, Hero5_MaxHPValue, \
    Hero5_DamageToBosses, Hero5_MaxHPFactor, Hero5_AttackSpeed, Hero6_MaxHPValue, Hero6_DamageFactor, \
    Hero6_HealingHeartsFactor, Hero6_AttackSpeed, Hero7_ArmorFlame, Hero7_MaxHPValue, Hero7_DamageToFlying, \
    Hero7_MaxHPFactor, Hero7_InvincibilityStar, ProjectileHoming, PetEfficiency, FlyingSwords, FirePlume, \
    EffectiveElementalDamage, LocketDamageFactorGround, LocketDamageFactorFlying, LocketDamageFactorMelee, \
    LocketDamageFactorRanged, Potion_HP_1, Potion_HP_2, Potion_HP_3, Potion_HP_4, Potion_AttackSpeed_1, \
    Potion_AttackSpeed_2, Potion_AttackSpeed_3, Potion_AttackSpeed_4, Potion_Attack_1, Potion_Attack_2, \
    Potion_Attack_3, Potion_Attack_4, Potion_MovementSpeed_1, Potion_MovementSpeed_2, Potion_MovementSpeed_3, \
    Potion_MovementSpeed_4, Potion_HP_Perc_1, Potion_HP_Perc_2, Potion_HP_Perc_3, Potion_HP_Perc_4, \
    Potion_Attack_Perc_1, Potion_Attack_Perc_2, Potion_Attack_Perc_3, Potion_Attack_Perc_4
// clang-format on

// Every ability, perk, talent effect and potion effect of the game. The numbers count up from 0 without gaps.
enum class PlayerAbilityId { PLAYER_ABILITIES };
// Must stand above the #undef, since the list is expanded where it is used. It is passed as one
// argument and splits into separate names only once expanded, so a DESCRIBE_ENUM that applied # or
// ## straight to it would see the word PLAYER_ABILITIES instead of the names.
DESCRIBE_ENUM(PlayerAbilityId, PLAYER_ABILITIES);

#undef PLAYER_ABILITIES

}  // namespace configuration
