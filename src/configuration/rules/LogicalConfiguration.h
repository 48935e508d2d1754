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

// All rules of the game, made from the sheets and read once at start-up. Never changed afterwards: everybody
// shares it and keeps pointers to its rows. It can be moved but not copied.
struct LogicalConfiguration {
    AbilitiesConfiguration Abilities;
    ConstantsTable Constants;
    EnemiesConfiguration Enemies;
    ItemsConfiguration Items;
    ProjectilesConfiguration Projectiles;
    RaidsConfiguration Raids;
    ShopConfiguration Shop;
    TalentsTable Talents;
    PetsConfiguration Pets;
    HeroesConfiguration Heroes;
    PushNotificationsConfiguration PushNotifications;
    BattlePassConfiguration BattlePass;
    AbilitiesPresetsConfiguration AbilitiesPresets;
    DebugPresetsConfiguration DebugPresets;
    DailyPacksConfiguration DailyPacks;
    DailyPacksNewConfiguration DailyPacksNew;
    EventsReworkConfiguration EventsRework;
    WishRewardsConfiguration WishRewards;
    DailyQuestsConfiguration DailyQuests;
    WanderingVendorConfiguration WanderingVendor;
    PromotionsTable Promotions;
    RaidRouletteRewardConfiguration RaidRouletteReward;
    TavernConfiguration Tavern;
    LeaderboardsConfiguration Leaderboards;
    AchievementsConfiguration Achievements;

    // Fails for rules that can't be played. Each section has derived its lookups by then.
    void Derive();
};

DESCRIBED(LogicalConfiguration)

}  // namespace configuration
