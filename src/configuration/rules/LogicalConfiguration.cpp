#include "configuration/rules/LogicalConfiguration.h"

namespace configuration {

DESCRIPTION(LogicalConfiguration, Abilities, Constants, Enemies, Items, Projectiles, Raids, Shop, Talents,
            Pets, Heroes, PushNotifications, BattlePass, AbilitiesPresets, DebugPresets, DailyPacks,
            DailyPacksNew, EventsRework, WishRewards, DailyQuests, WanderingVendor, Promotions,
            RaidRouletteReward, Tavern, Leaderboards, Achievements)

}  // namespace configuration
