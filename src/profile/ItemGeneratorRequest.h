#pragma once
#include <optional>
#include <string>

#include "configuration/rules/ItemKinds.h"
#include "framework/random/WeightedCollection.h"

namespace game {

// Which new items may be drawn, and how often.
struct ItemGeneratorRequest {
    framework::WeightedCollection<configuration::ItemRarity> Rarities;
    // Without names: any item that raids drop, each type as often as the others.
    std::optional<framework::WeightedCollection<std::string>> Items;
};

}  // namespace game
