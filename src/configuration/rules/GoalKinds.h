/*
 * Names the counters that achievements and quests refer to, in two independent enums. Each is
 * listed a second time in its describe macro, and both lists have to change together.
 */
#pragma once
#include "engine/core/Describe.h"

// What achievements and quests count. Documents and sheets hold the members by name, odd spellings
// included.
namespace configuration {

// clang-format off
enum class AchievementType {
    // Overlaps with DQParameterAmount in subject but not in number: HeroUpgrade is 15 here and
    // HERO_UPGRADE is 5 there, so go from one to the other with an explicit mapping.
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
    // Spellings such as HARD_CURRRENCY and GOLD_CHECTS are the stored names, so respelling them
    // here would leave existing data without a matching member.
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

}  // namespace configuration
