/*
 * Gives the description of LogicalTable, naming each of its sheet lists; a list added to the
 * struct must be added here too, or the description lacks it.
 */
#include "configuration/rules/LogicalTable.h"

namespace configuration {

DESCRIPTION(LogicalTable, Abilities, NOTE(Constants, "Constants"), Enemies, Items, Projectiles, Raids, Shop,
            Talents, Pets, DebugPresets, Heroes, PushNotifications, BattlePasses, AbilitiesPresets,
            DailyPacks, EventsRework, DailyPacksNew, WishRewards, DailyQuests, WanderingVendor,
            RaidRouletteRewards, Promotions, Tavern, Leaderboards, Achievements)

}  // namespace configuration
