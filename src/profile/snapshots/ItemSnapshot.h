#pragma once
#include <cstdint>
#include <string>

#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"

namespace game {

struct ItemSnapshot {
    std::string Name;
    configuration::ItemRarity Rarity = configuration::ItemRarity::Common;
    int32_t Level = 0;
};

DESCRIBE(ItemSnapshot, Name, Rarity, Level)

}  // namespace game
