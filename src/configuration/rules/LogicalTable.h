/*
 * Gathers the raw rows of all rule sheets into one value, the input from which
 * LogicalConfiguration is made. Its sections mostly have a counterpart there with a type of its
 * own, often keyed by a string instead of being a plain list.
 */
#pragma once
#include "configuration/rules/Abilities.h"
#include "configuration/rules/Achievements.h"
#include "configuration/rules/BattlePass.h"
#include "configuration/rules/ConstantsTable.h"
#include "configuration/rules/DailyPacks.h"
#include "configuration/rules/DailyQuests.h"
#include "configuration/rules/DebugPresets.h"
#include "configuration/rules/Enemies.h"
#include "configuration/rules/EventsRework.h"
#include "configuration/rules/Heroes.h"
#include "configuration/rules/Items.h"
#include "configuration/rules/Leaderboards.h"
#include "configuration/rules/Pets.h"
#include "configuration/rules/Projectiles.h"
#include "configuration/rules/Promotions.h"
#include "configuration/rules/PushNotifications.h"
#include "configuration/rules/Raids.h"
#include "configuration/rules/Shop.h"
#include "configuration/rules/Talents.h"
#include "configuration/rules/Tavern.h"
#include "configuration/rules/WanderingVendor.h"
#include "configuration/rules/WishRewards.h"
#include "engine/core/Describe.h"

namespace configuration {

// The rules as they stand in the sheets, one list of rows per sheet. The builders make the document from it.
struct LogicalTable {
    AbilitiesTable Abilities;
    // Constants, Talents and Promotions have the same type here as in LogicalConfiguration, so a
    // change to one of these three types alters the sheets and the finished rules together.
    ConstantsTable Constants;
    EnemiesTable Enemies;
    ItemsTable Items;
    ProjectilesTable Projectiles;
    // Stages are separate rows here, tied to a raid by the name of their group, whereas a raid in
    // RaidsConfiguration holds its stages itself.
    RaidsTable Raids;
    ShopTable Shop;
    TalentsTable Talents;
    PetsTable Pets;
    DebugPresetsTable DebugPresets;
    HeroesTable Heroes;
    PushNotificationsTable PushNotifications;
    // Plural here but BattlePass in LogicalConfiguration; the two descriptions use different names
    // for the section.
    BattlePassesTable BattlePasses;
    AbilitiesPresetsTable AbilitiesPresets;
    DailyPacksTable DailyPacks;
    EventsReworkTable EventsRework;
    DailyPacksNewTable DailyPacksNew;
    WishRewardsTable WishRewards;
    DailyQuestsTable DailyQuests;
    WanderingVendorTable WanderingVendor;
    // Likewise plural only on this side; the finished rules call it RaidRouletteReward.
    RaidRouletteRewardsTable RaidRouletteRewards;
    PromotionsTable Promotions;
    TavernTable Tavern;
    LeaderboardsTable Leaderboards;
    AchievementsTable Achievements;
};

DESCRIBED(LogicalTable)

}  // namespace configuration
