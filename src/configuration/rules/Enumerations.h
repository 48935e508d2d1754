/*
 * Fixes the names that rule data may use for rarities, item kinds, rewards, talents, stats and
 * similar choices. Each enum is followed by a describe macro that repeats its members by hand, so
 * adding, renaming or removing a member means changing both lists. The enums are scoped, which
 * lets names such as Common or Raids recur without clashing. Members without explicit values count
 * up from 0 in the order written, so inserting one in the middle renumbers those after it.
 */
#pragma once
#include "engine/core/Describe.h"

// The enumerations of the rules. Documents and sheets hold their members by name, odd spellings included.
namespace configuration {

// The order carries meaning: item sheets store main stat lists by rarity, so the first entry
// belongs to Common (0), the third to Rare (2) and the seventh to Mythic (6). A member inserted in
// the middle would move the later entries to another rarity.
enum class ItemRarity { Common, Great, Rare, Epic, PerfectEpic, Legendary, Mythic };
DESCRIBE_ENUM(ItemRarity, Common, Great, Rare, Epic, PerfectEpic, Legendary, Mythic);

enum class ItemType { Weapon, Armor, Ring, Pet, Bracelet, Locket };
DESCRIBE_ENUM(ItemType, Weapon, Armor, Ring, Pet, Bracelet, Locket);

enum class GameDifficulty { Normal, Hard, Nightmare };
DESCRIBE_ENUM(GameDifficulty, Normal, Hard, Nightmare);

enum class Chest { Silver, Golden, Obsidian, Materials, ObsidianPack };
DESCRIBE_ENUM(Chest, Silver, Golden, Obsidian, Materials, ObsidianPack);

// RewardType has members for the same three things but spells them in lower case and numbers them
// from 1, so the two can't be exchanged by a cast: Item is 0 here, item is 1 there.
enum class DropType { Item, Material, Tablet };
DESCRIBE_ENUM(DropType, Item, Material, Tablet);

// Melee and Flying also occur in AdditionalDamageTarget with other numbers: Flying is 3 here and 1
// there. Translate between the two by name, not by a cast.
enum class EnemyType { Solid, Melee, Ghost, Flying, Hollow };
DESCRIBE_ENUM(EnemyType, Solid, Melee, Ghost, Flying, Hollow);

// clang-format off
enum class AdditionalDamageTarget {
    // Powers of two, so targets combine with bitwise or: Flying and Boss together are 1 + 32 = 33.
    // None adds no bit, and a further member would need the next free one, 64.
    None = 0, Flying = 1, Ground = 2, Melee = 4, Ranged = 8, Common = 16, Boss = 32
};
// clang-format on
DESCRIBE_FLAGS(AdditionalDamageTarget, None, Flying, Ground, Melee, Ranged, Common, Boss);

// Any is 0, so a value-initialised field takes it.
enum class DamageReductionType { Any, Collisions, Projectiles };
DESCRIBE_ENUM(DamageReductionType, Any, Collisions, Projectiles);

enum class HealingModifierType { Any, Hearts, LevelUp };
DESCRIBE_ENUM(HealingModifierType, Any, Hearts, LevelUp);

// Runs from large to small, so a greater number means a smaller level.
enum class LevelSize { Large, Middle, Small };
DESCRIBE_ENUM(LevelSize, Large, Middle, Small);

enum class LeaderboardType { Raids, Tavern };
DESCRIBE_ENUM(LeaderboardType, Raids, Tavern);

enum class PotionGroup { Attack, HP, MovementSpeed, AttackSpeed };
DESCRIBE_ENUM(PotionGroup, Attack, HP, MovementSpeed, AttackSpeed);

enum class PromotionGroup { Gold, Chests, Materials, Weapon, StarterPack, Hero, Hard };
DESCRIBE_ENUM(PromotionGroup, Gold, Chests, Materials, Weapon, StarterPack, Hero, Hard);

enum class PromotionRelativeCondition { Empty, Expired, Purchased, Completed };
DESCRIBE_ENUM(PromotionRelativeCondition, Empty, Expired, Purchased, Completed);

// Separate from ItemRarity: Rare is 1 here but 2 there, and Epic is 2 here but 3 there, so a cast
// between them changes the meaning.
enum class TalentRarity { Common, Rare, Epic };
DESCRIBE_ENUM(TalentRarity, Common, Rare, Epic);

// The lower case is part of the stored name, so changing it to match the other enums would break
// data that uses it.
enum class DailyPacksType { daily, weekly };
DESCRIBE_ENUM(DailyPacksType, daily, weekly);

// clang-format off
enum class AchievementType {
    Raids, RaidsHard, Events, KilledMobs, ItemsReceived, ItemsUpgraded, PotionCreate, PotionUse,
    PotionMultipleUse, SoftGet, SoftSpend, CompleteRaid, InnkeeperTask, Daily, HeroCount, HeroUpgrade,
    KilledMobsHeadshot, FreezeMobs, SecretBoss
};
// clang-format on
DESCRIBE_ENUM(AchievementType, Raids, RaidsHard, Events, KilledMobs, ItemsReceived, ItemsUpgraded,
              PotionCreate, PotionUse, PotionMultipleUse, SoftGet, SoftSpend, CompleteRaid, InnkeeperTask,
              Daily, HeroCount, HeroUpgrade, KilledMobsHeadshot, FreezeMobs, SecretBoss);

// clang-format off
enum class DQParameterAmount {
    ENERGY, EVENTS_START, FUSE, HARD_CURRRENCY, HARD_MODE_START, HERO_UPGRADE, INNAPPS, ITEM_UPGRADES,
    BOSS_KILLED, SILVER_CHESTS, GOLD_CHECTS, OBSIDIAN_CHESTS, RAIDS_START, TIMEREWARDS_TAKEN, TALENT_UPGRADE,
    FORGE_ITEM, COMPLETE_LAST_AVAILABLE_RAID, INNKEEPER_TASK_COMPLETE, CREATE_POTION, SOFT_BUY, TRADER_BUY,
    USE_POTION
};
// clang-format on
DESCRIBE_ENUM(DQParameterAmount, ENERGY, EVENTS_START, FUSE, HARD_CURRRENCY, HARD_MODE_START, HERO_UPGRADE,
              INNAPPS, ITEM_UPGRADES, BOSS_KILLED, SILVER_CHESTS, GOLD_CHECTS, OBSIDIAN_CHESTS, RAIDS_START,
              TIMEREWARDS_TAKEN, TALENT_UPGRADE, FORGE_ITEM, COMPLETE_LAST_AVAILABLE_RAID,
              INNKEEPER_TASK_COMPLETE, CREATE_POTION, SOFT_BUY, TRADER_BUY, USE_POTION);

// clang-format off
enum class Talent {
    // Power and Power_1 to Power_3 are four separate members. StoneSkin, SecondWind and
    // HealMastery have no suffix on their first member, so a name can't be built by adding a
    // number in every case.
    Glory, Power_1, GreatHealth_1, StoneSkin, SecondWind, Power_2, HealMastery, BountyHunter, Payday,
    FastMove, Agile, GreatHealth_2, Blacksmith, Dodge, Beastmaster, EnhanceEquipment, Power_3, StoneSkin_2,
    SecondWind_2, HealMastery_2, GreatHealth_3, CritDamage, CritChance, Energy, Strength, Power, Recover,
    IronBulwark, Inspire, TimeReward
};
// clang-format on
DESCRIBE_ENUM(Talent, Glory, Power_1, GreatHealth_1, StoneSkin, SecondWind, Power_2, HealMastery,
              BountyHunter, Payday, FastMove, Agile, GreatHealth_2, Blacksmith, Dodge, Beastmaster,
              EnhanceEquipment, Power_3, StoneSkin_2, SecondWind_2, HealMastery_2, GreatHealth_3, CritDamage,
              CritChance, Energy, Strength, Power, Recover, IronBulwark, Inspire, TimeReward);

// clang-format off
enum class PlayerCharacteristic {
    // None is 0, so a value-initialised field names no stat. The members from DamageValueFlying to
    // DamageValueBoss follow the order of AdditionalDamageTarget, but they are positions and not
    // bits: Boss is 8 here and 32 there.
    None, HealthValue, DamageValue, DamageValueFlying, DamageValueGround, DamageValueMelee, DamageValueRanged,
    DamageValueCommon, DamageValueBoss, DamageModifier, DamageBoostModifier, DamageToTypeFactor,
    CoreDamageValueModifier, AttackSpeed, CriticalChance, CriticalDamage, HealthModifier, Evasion,
    DamageReduction, HealingBonus, EquipmentEnhancement, EquipmentDamage, EquipmentDamageValue, CoreGoldBonus,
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

// clang-format off
enum class RewardType {
    // A name with _rnd_ and a rarity joins an item kind to that rarity, from common to epic. The
    // groups run weapon, armor, pet, ring, bracelet, while ItemType puts Ring before Pet, so a
    // member can't be computed from ItemType: pet_rnd_common is 25 and ring_rnd_common is 29.
    soft, item, material, tablet, energy, hard, silver_key, golden_key, obsidian_key, materials_key, hero,
    revive, material_rnd, item_rnd_common, item_rnd_great, item_rnd_rare, item_rnd_epic, weapon_rnd_common,
    weapon_rnd_great, weapon_rnd_rare, weapon_rnd_epic, armor_rnd_common, armor_rnd_great, armor_rnd_rare,
    armor_rnd_epic, pet_rnd_common, pet_rnd_great, pet_rnd_rare, pet_rnd_epic, ring_rnd_common,
    ring_rnd_great, ring_rnd_rare, ring_rnd_epic, bracelet_rnd_common, bracelet_rnd_great, bracelet_rnd_rare,
    bracelet_rnd_epic
};
// clang-format on
DESCRIBE_ENUM(RewardType, soft, item, material, tablet, energy, hard, silver_key, golden_key, obsidian_key,
              materials_key, hero, revive, material_rnd, item_rnd_common, item_rnd_great, item_rnd_rare,
              item_rnd_epic, weapon_rnd_common, weapon_rnd_great, weapon_rnd_rare, weapon_rnd_epic,
              armor_rnd_common, armor_rnd_great, armor_rnd_rare, armor_rnd_epic, pet_rnd_common,
              pet_rnd_great, pet_rnd_rare, pet_rnd_epic, ring_rnd_common, ring_rnd_great, ring_rnd_rare,
              ring_rnd_epic, bracelet_rnd_common, bracelet_rnd_great, bracelet_rnd_rare, bracelet_rnd_epic);

}  // namespace configuration
