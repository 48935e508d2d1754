#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The innkeeper's orders and the witch's recipes, both paid in hides.
struct TavernTable {
    struct HideCost {
        std::string Hide;
        int32_t Count = 0;
    };

    struct InnkeeperOrder {
        std::string Id;
        int32_t Raid = 0;  // from which the order is offered
        std::string Sprite;
        std::string NameKey;
        float PickProbability = 0;    // weight when orders are drawn
        float RerollProbability = 0;  // chance that a refresh replaces it
        int32_t RerollCost = 0;
        int64_t RefreshesIn = 0;  // seconds
        std::vector<std::string> Awards;
        std::vector<HideCost> Cost;
        int32_t LeaderboardPoints = 0;
    };

    struct WitchRecipe {
        std::string Id;
        std::string NameKey;
        int32_t RaidUnlock = 0;
        int32_t RaidNoCost = 0;  // from which it needs no soft currency
        int32_t SoftCurrencyCost = 0;
        std::string SpriteRecipe;
        std::vector<HideCost> Cost;
        std::vector<std::string> Awards;
        int32_t LeaderboardPoints = 0;
    };

    std::vector<InnkeeperOrder> InnkeeperOrders;
    std::vector<WitchRecipe> WitchRecipes;
};

struct TavernConfiguration {
    engine::OrderedMap<int32_t, std::vector<TavernTable::InnkeeperOrder>> InnkeeperOrders;  // by raid
    engine::OrderedMap<std::string, TavernTable::WitchRecipe> WitchRecipes;
};

DESCRIBED(TavernTable::HideCost)
DESCRIBED(TavernTable::InnkeeperOrder)
DESCRIBED(TavernTable::WitchRecipe)
DESCRIBED(TavernTable)
DESCRIBED(TavernConfiguration)

}  // namespace configuration
