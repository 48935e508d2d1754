/*
 * Holds presets that spell out a whole profile: player level, equipment, talents and hero. The
 * table keeps them as a list and the configuration as a map from names, both with the same row
 * type.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// Ready-made profiles for testing.
struct DebugPresetsTable {
    struct Preset {
        std::string Name;
        int32_t PlayerLevel = 0;
        std::string Weapon;
        std::string Armor;
        std::string Ring1;
        std::string Ring2;
        std::string Bracelet;
        std::string Locket;
        std::string Pet1;
        std::string Pet2;
        // Rarity and level belong to the item field with the same prefix: Ring1, Ring1Rarity and
        // Ring1Level together make one ring. Only the names tie them, so a new slot needs all
        // three fields here and in the description.
        ItemRarity WeaponRarity = ItemRarity::Common;
        ItemRarity ArmorRarity = ItemRarity::Common;
        ItemRarity Ring1Rarity = ItemRarity::Common;
        ItemRarity Ring2Rarity = ItemRarity::Common;
        ItemRarity BraceletRarity = ItemRarity::Common;
        ItemRarity LocketRarity = ItemRarity::Common;
        ItemRarity Pet1Rarity = ItemRarity::Common;
        ItemRarity Pet2Rarity = ItemRarity::Common;
        int32_t WeaponLevel = 0;
        int32_t ArmorLevel = 0;
        int32_t Ring1Level = 0;
        int32_t Ring2Level = 0;
        int32_t BraceletLevel = 0;
        int32_t LocketLevel = 0;
        int32_t Pet1Level = 0;
        int32_t Pet2Level = 0;
        int32_t Talents = 0;  // steps taken
        std::string Hero;
        int32_t HeroLevel = 0;
    };

    std::vector<Preset> DebugPresets;
};

// Holds no derived data, so presets can be changed without a further step.
struct DebugPresetsConfiguration {
    engine::OrderedMap<std::string, DebugPresetsTable::Preset> DebugPresets;
};

DESCRIBED(DebugPresetsTable::Preset)
DESCRIBED(DebugPresetsTable)
DESCRIBED(DebugPresetsConfiguration)

}  // namespace configuration
