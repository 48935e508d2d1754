#pragma once
#include <optional>

#include "engine/core/Describe.h"
#include "profile/snapshots/ItemSnapshot.h"

namespace game {

// What the hero wears. Without a value the slot is empty.
struct EquipmentSnapshot {
    std::optional<ItemSnapshot> Weapon;
    std::optional<ItemSnapshot> Armor;
    std::optional<ItemSnapshot> Ring1;
    std::optional<ItemSnapshot> Ring2;
    std::optional<ItemSnapshot> Pet1;
    std::optional<ItemSnapshot> Pet2;
    std::optional<ItemSnapshot> Bracelet;
    std::optional<ItemSnapshot> Locket;
};

DESCRIBE(EquipmentSnapshot, Weapon, Armor, Ring1, Ring2, Pet1, Pet2, Bracelet, Locket)

}  // namespace game
