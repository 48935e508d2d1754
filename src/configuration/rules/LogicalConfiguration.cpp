/*
 * Describes the sections of the finished rules and then refuses a rule set that has no abilities,
 * raids, heroes or player levels. The check only reads, so the rules leave it unchanged.
 */
#include "configuration/rules/LogicalConfiguration.h"

#include "engine/core/GameError.h"
#include "engine/core/Json.h"

namespace configuration {

DESCRIPTION(LogicalConfiguration, Abilities, Constants, Enemies, Items, Projectiles, Raids, Shop, Talents,
            Pets, Heroes, PushNotifications, BattlePass, NOTE(AbilitiesPresets, engine::Required),
            DebugPresets, NOTE(DailyPacks, engine::Required), NOTE(DailyPacksNew, engine::Required),
            EventsRework, WishRewards, DailyQuests, NOTE(WanderingVendor, engine::Required), Promotions,
            RaidRouletteReward, Tavern, Leaderboards, Achievements)

void LogicalConfiguration::Derive() {
    // The tests run in this order and the first one that fails throws: with both raids and heroes
    // missing, only the raids are reported.
    if (Abilities.Abilities.empty()) throw engine::GameError("Source is null: the rules have no abilities");
    if (Raids.Raids.empty()) throw engine::GameError("Source is null: the rules have no raids");
    if (Heroes.Heroes.empty()) throw engine::GameError("Source is null: the rules have no heroes");
    // PlayerLevels answers for the whole constants table here; an absence among the other
    // constants does not stop the start at this point.
    if (Constants.PlayerLevels.empty())
        throw engine::GameError("Source is null: the rules have no constants");
}

}  // namespace configuration
