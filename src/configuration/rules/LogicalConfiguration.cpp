#include "configuration/rules/LogicalConfiguration.h"

#include "engine/core/GameError.h"

namespace configuration {

DESCRIPTION(LogicalConfiguration, Abilities, Constants, Enemies, Items, Projectiles, Raids, Shop, Talents,
            Pets, Heroes, PushNotifications, BattlePass, AbilitiesPresets, DebugPresets, DailyPacks,
            DailyPacksNew, EventsRework, WishRewards, DailyQuests, WanderingVendor, Promotions,
            RaidRouletteReward, Tavern, Leaderboards, Achievements)

void LogicalConfiguration::Derive() {
    if (Abilities.Abilities.empty()) throw engine::GameError("Source is null: the rules have no abilities");
    if (Raids.Raids.empty()) throw engine::GameError("Source is null: the rules have no raids");
    if (Heroes.Heroes.empty()) throw engine::GameError("Source is null: the rules have no heroes");
    if (Constants.PlayerLevels.empty())
        throw engine::GameError("Source is null: the rules have no constants");
}

}  // namespace configuration
