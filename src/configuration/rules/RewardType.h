/*
 * Lists the kinds of award twice: once as the enum and once for DESCRIBE_ENUM, which makes the
 * members known by name. A new member has to go into both lists, and renaming one changes what
 * documents and sheets must say.
 */
#pragma once
#include "engine/core/Describe.h"

// What an award may name. Documents and sheets hold the members by name, odd spellings included.
namespace configuration {

// clang-format off
enum class RewardType {
    // `soft` comes first and so has the value 0, which is what a value-initialised RewardType
    // holds. The vendor's group rewards start from it too.
    soft, item, material, tablet, energy, hard, silver_key, golden_key, obsidian_key, materials_key, hero,
    revive, material_rnd, item_rnd_common, item_rnd_great, item_rnd_rare, item_rnd_epic, weapon_rnd_common,
    weapon_rnd_great, weapon_rnd_rare, weapon_rnd_epic, armor_rnd_common, armor_rnd_great, armor_rnd_rare,
    armor_rnd_epic, pet_rnd_common, pet_rnd_great, pet_rnd_rare, pet_rnd_epic, ring_rnd_common,
    ring_rnd_great, ring_rnd_rare, ring_rnd_epic, bracelet_rnd_common, bracelet_rnd_great, bracelet_rnd_rare,
    bracelet_rnd_epic
};
// clang-format on
DESCRIBE_ENUM(RewardType, soft, item, material, tablet, energy, hard, silver_key, golden_key, obsidian_key,
              materials_key, hero, revive, material_rnd, item_rnd_common, item_rnd_great, item_rnd_rare,
              item_rnd_epic, weapon_rnd_common, weapon_rnd_great, weapon_rnd_rare, weapon_rnd_epic,
              armor_rnd_common, armor_rnd_great, armor_rnd_rare, armor_rnd_epic, pet_rnd_common,
              pet_rnd_great, pet_rnd_rare, pet_rnd_epic, ring_rnd_common, ring_rnd_great, ring_rnd_rare,
              ring_rnd_epic, bracelet_rnd_common, bracelet_rnd_great, bracelet_rnd_rare, bracelet_rnd_epic);

}  // namespace configuration
