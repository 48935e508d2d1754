#pragma once
#include "engine/core/Describe.h"

// What a player can own. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

enum class ItemRarity { Common, Great, Rare, Epic, PerfectEpic, Legendary, Mythic };
DESCRIBE_ENUM(ItemRarity, Common, Great, Rare, Epic, PerfectEpic, Legendary, Mythic);

enum class ItemType { Weapon, Armor, Ring, Pet, Bracelet, Locket };
DESCRIBE_ENUM(ItemType, Weapon, Armor, Ring, Pet, Bracelet, Locket);

enum class DropType { Item, Material, Tablet };
DESCRIBE_ENUM(DropType, Item, Material, Tablet);

enum class Chest { Silver, Golden, Obsidian, Materials, ObsidianPack };
DESCRIBE_ENUM(Chest, Silver, Golden, Obsidian, Materials, ObsidianPack);

enum class PotionGroup { Attack, HP, MovementSpeed, AttackSpeed };
DESCRIBE_ENUM(PotionGroup, Attack, HP, MovementSpeed, AttackSpeed);

}  // namespace configuration
