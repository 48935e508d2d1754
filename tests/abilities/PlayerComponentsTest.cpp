/*
 * Checks how the Update functions turn held abilities into the hero's health, speed, evasion,
 * healing, damage reduction and damage. Each test updates a component from a base value and the
 * fixture's Held, some also from `none` to see the value without abilities. The expected numbers
 * all follow from the one table of rows in the fixture.
 */
#include <gmock/gmock.h>

#include "abilities/PlayerComponentsExtensions.h"
#include "abilities/TestAbilities.h"
#include "configuration/rules/ConstantsTable.h"
#include "run/stats/DamageReductionComp.h"
#include "run/stats/HealingBonusComp.h"
#include "run/stats/HealthComp.h"
#include "run/stats/PlayerDamageRangeSource.h"
#include "run/stats/ValueComp.h"

namespace game {
namespace {

using configuration::AdditionalDamageTarget;
using configuration::PlayerAbilityId;

// The hero holds each of these abilities at level 1.
struct PlayerComponents : testing::Test {
    TestAbilities abilities{configuration::AbilitiesConfiguration({
        TestAbilities::Row("HealthBoost", {"health:0.2", "health:0"}),
        TestAbilities::Row("TGreatHealth_1", {"healthValue:10"}),
        TestAbilities::Row("TAgile", {"attackSpeed:0.25"}),
        TestAbilities::Row("Giant", {"damage:1"}),
        TestAbilities::Row("WaterWalk", {"damage:2"}),
        TestAbilities::Row("Potion_Attack_1", {"damage:7"}),
        TestAbilities::Row("DamageIncreaseMinor", {"damage:0.5"}),
        TestAbilities::Row("Dwarf", {"criticalChance:0.1;criticalDamage:0.5"}),
        TestAbilities::Row("Hero5_DamageToBosses", {"damageToTypeFactor:0.25;type:Boss"}),
        TestAbilities::Row("Hero3_DamageToFlying", {"damageToTypeFactor:0.5;type:Flying"}),
        TestAbilities::Row("LocketDamageFactorFlying", {"damageToTypeFactor:0.25;type:Flying"}),
        TestAbilities::Row("StrongHeart", {"healingBonus:0.5;type:Hearts;heartsDropRate:1"}),
        TestAbilities::Row("THealMastery", {"healingValue:3;type:Any"}),
        TestAbilities::Row("TDodge", {"evasion:0.1"}),
        TestAbilities::Row("DodgeMaster", {"evasion:0.2"}),
        TestAbilities::Row("TStoneSkin", {"damageReductionValue:4;type:Any"}),
        TestAbilities::Row("ArmorDamageReductionRanged", {"damageReduction:0.25;type:Projectiles"}),
    })};
    const AbilitiesService& service = abilities.Service;
    const PlayerAbilitiesComp none;

    PlayerComponents() {
        // Takes whatever the table lists, so a new row there can change the numbers in every test.
        // Its key has to name a known ability, as the result is used unchecked.
        for (const auto& row : abilities.Rules.Abilities) {
            abilities.Held.IncreaseAbility(*engine::ParseEnum<PlayerAbilityId>(row.AbilityKey), 1);
        }
    }
};

TEST_F(PlayerComponents, KeepTheShareOfHealth) {
    HealthComp health;
    Update(health, none, service, 100);
    EXPECT_EQ(health.Hp(), 100);
    health.SetHp(50);
    Update(health, abilities.Held, service, 90);
    // The fixed 10 is added before the share: (90 + 10) * 1.2 = 120. The health was half full, so
    // it becomes 60.
    EXPECT_EQ(health.MaxHp(), 120);
    EXPECT_EQ(health.Hp(), 60);
    health.SetHp(0);
    Update(health, none, service, 100);
    // A share of 0 stays 0: a new maximum must not revive the hero.
    EXPECT_TRUE(health.Dead());
}

TEST_F(PlayerComponents, AddUpWhatIsHeld) {
    AttackSpeedComp attackSpeed;
    Update(attackSpeed, abilities.Held, service, 1);
    // The value is a time, so more speed makes it shorter: 1 / (1 + 0.25).
    EXPECT_EQ(attackSpeed.Value(), 0.8f);

    EvasionComp evasion;
    Update(evasion, abilities.Held, service);
    EXPECT_EQ(evasion.Value(), 0.3f);

    HealingBonusComp healing;
    DamageReductionComp reduction;
    // A second update must replace the first; if it added to it, the values below would double.
    for (int i = 0; i < 2; ++i) {  // anew each time
        Update(healing, abilities.Held, service);
        Update(reduction, abilities.Held, service);
    }
    // "Hearts" covers big hearts but not Bloodthrist, while "Any" covers LevelUp too.
    EXPECT_EQ(healing.GetMultiplier(HealingType::BigHearts), 0.5f);
    EXPECT_EQ(healing.GetMultiplier(HealingType::Bloodthrist), 0);
    EXPECT_EQ(healing.GetAbsoluteValue(HealingType::LevelUp), 3);
    EXPECT_EQ(reduction.GetAbsoluteValue(DamageType::Default), 4);
    EXPECT_EQ(reduction.GetMultiplier(DamageType::Projectile), 0.25f);
    EXPECT_EQ(reduction.GetMultiplier(DamageType::Collision), 0);
}

TEST_F(PlayerComponents, MakeTheDamage) {
    configuration::ConstantsTable constants;
    constants.PlayerCriticalChance = 0.25f;
    constants.PlayerCriticalDamageMultiplier = 2;
    // Base damage 100, a factor of 2, and 10 more against flying enemies.
    PlayerDamageRangeSource damage(100, 2, {{AdditionalDamageTarget::Flying, 10}});
    Update(damage, none, service, constants);
    EXPECT_EQ(damage.CriticalChance(), 0.25f);
    EXPECT_EQ(damage.GetFullDamage(AdditionalDamageTarget::None), 200);

    Update(damage, abilities.Held, service, constants);
    EXPECT_EQ(damage.CriticalChance(), 0.35f);
    EXPECT_EQ(damage.CriticalMultiplier(), 2.5f);
    // 150 is 100 with DamageIncreaseMinor's half. Giant and WaterWalk add up before they multiply:
    // 1 + 1 + 2 = 4. The potion's 7 comes last and is not multiplied, which makes 1207.
    EXPECT_EQ(damage.GetFullDamage(AdditionalDamageTarget::None), 2 * 4 * 150 + 7);
    // Flying bosses are both.
    EXPECT_EQ(damage.GetFullDamage(AdditionalDamageTarget(1 | 32)), 2 * (2 * 4 * (150 + 10)) + 7);
    // Only the base with its boost: the other factors and the potion stay out.
    EXPECT_EQ(damage.BoostedAbilitiesDamage(), 150);
}

}  // namespace
}  // namespace game
