/*
 * Binds the tavern's orders and recipes to their two sheets, with the row's name as Id. The notes
 * stand on TavernTable; TavernConfiguration holds the same records in maps and names no sheets.
 */
#include "configuration/rules/Tavern.h"

#include "configuration/rules/RowNote.h"

namespace configuration {

DESCRIPTION(TavernTable::HideCost, Hide, Count)
DESCRIPTION(TavernTable::InnkeeperOrder, NOTE(Id, RowNameNote), Raid, Sprite, NameKey, PickProbability,
            RerollProbability, RerollCost, RefreshesIn, Awards, Cost, LeaderboardPoints)
DESCRIPTION(TavernTable::WitchRecipe, NOTE(Id, RowNameNote), NameKey, RaidUnlock, RaidNoCost,
            SoftCurrencyCost, SpriteRecipe, Cost, Awards, LeaderboardPoints)
DESCRIPTION(TavernTable, NOTE(InnkeeperOrders, "InnkeeperOrders"), NOTE(WitchRecipes, "WitchRecipes"))
DESCRIPTION(TavernConfiguration, InnkeeperOrders, WitchRecipes)

}  // namespace configuration
