/*
 * Holds the item rules in two forms: ItemsTable mirrors the sheets row by row, and
 * ItemsConfiguration keeps the same content in maps for lookup. Materials, hides, potions and
 * upgrade steps have the same type in both. Items change shape, since the sheet gives a start
 * value and an increase per rarity where the configuration has a value for each level.
 */
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "configuration/rules/ItemKinds.h"
#include "configuration/rules/PlayerCharacteristic.h"
#include "engine/core/Describe.h"
#include "engine/core/OrderedMap.h"

namespace configuration {

// The sheets of equipment, crafting materials, hides and potions.
struct ItemsTable {
    struct Item {
        std::string Name;
        std::string NameKey;
        std::string DescriptionKey;
        ItemType Type = ItemType::Weapon;
        std::string Sprite;
        std::string View;
        float WeaponModifier = 0;
        float PetDamageModifier = 0;
        PlayerCharacteristic MainStat = PlayerCharacteristic::None;
        // Read together with MainStatIncrease at the same position. With 100 here and 5 there,
        // level 1 has 100 and level 3 has 100 + 2 * 5 = 110.
        std::vector<int32_t> MainStatValue;     // at level 1, by `ItemRarity`
        std::vector<int32_t> MainStatIncrease;  // per level, by `ItemRarity`
        float SecondStat1Value = 0;
        float SecondStat2Value = 0;
        std::vector<std::string> Abilities;
        // Runs parallel to Abilities, so inserting or removing an ability means doing the same
        // here, or later abilities take a neighbour's rarity.
        std::vector<int32_t> AbilitiesUnlock;  // the rarity that grants the ability at the same place
        std::string LvlUpMaterial;
        std::string DefaultProjectile;
        std::string FireProjectile;
        std::string IceProjectile;
        std::string BoltProjectile;
        std::string PoisonProjectile;
        float WeaponPushFactor = 0;
        float WeaponHitBoxModifier = 0;
        std::string WeaponView;
        std::string ArmorView;
        std::string PetConfiguration;
    };

    struct Material {
        std::string Name;
        std::string NameKey;
        std::string DescriptionKey;
        std::string Sprite;
    };

    struct Hide {
        std::string Name;
        std::string NameKey;
        std::string Sprite;
        ItemRarity Rarity = ItemRarity::Common;
    };

    struct Potion {
        std::string Name;
        std::string NameKey;
        std::string DescriptionKey;
        std::string Ability;
        std::string Sprite;
        ItemRarity Rarity = ItemRarity::Common;
        PotionGroup Group = PotionGroup::Attack;
    };

    struct ItemUpgrade {
        int32_t To = 0;  // level reached
        int32_t Soft = 0;
        int32_t Materials = 0;
        // GetMaxLevelForRarity compares this for equality, so a step counts for this rarity alone
        // and not for higher ones.
        ItemRarity Rarity = ItemRarity::Common;  // whose levels this step covers
    };

    std::vector<Item> Items;
    std::vector<Material> Materials;
    std::vector<Hide> Hides;
    std::vector<Potion> Potions;
    std::vector<ItemUpgrade> Upgrades;
};

// The aliases reuse the row types that need no conversion. Item is declared anew, so
// ItemsConfiguration::Item and ItemsTable::Item are unrelated types and can't be assigned to each
// other.
struct ItemsConfiguration {
    using Material = ItemsTable::Material;
    using Hide = ItemsTable::Hide;
    using Potion = ItemsTable::Potion;
    using ItemUpgrade = ItemsTable::ItemUpgrade;

    struct Item {
        std::string Name;
        std::string NameKey;
        std::string DescriptionKey;
        ItemType Type = ItemType::Weapon;
        std::string Sprite;
        std::string View;
        std::string DefaultProjectile;
        std::string FireProjectile;
        std::string IceProjectile;
        std::string BoltProjectile;
        std::string PoisonProjectile;
        float WeaponModifier = 0;
        float PetDamageModifier = 0;
        PlayerCharacteristic MainCharacteristic = PlayerCharacteristic::None;
        // The list starts at level 1, so the value for level n is at index n - 1: level 1 reads
        // index 0 and level 10 reads index 9.
        engine::OrderedMap<ItemRarity, std::vector<float>> CharacteristicValue;  // by level, from level 1
        float SecondStat1Value = 0;                                          // weapon: seconds between shots
        float SecondStat2Value = 0;                                          // weapon: projectile speed
        // Takes the place of the parallel lists Abilities and AbilitiesUnlock of the sheet row.
        engine::OrderedMap<ItemRarity, std::vector<std::string>> Abilities;  // granted from each rarity on
        std::string UpgradeMaterial;
        float WeaponPushFactor = 0;
        float WeaponHitBoxModifier = 0;
        std::string WeaponView;
        std::string ArmorView;
        std::string PetConfiguration;  // name of a pet
    };

    engine::OrderedMap<std::string, Item> Items;
    engine::OrderedMap<std::string, Material> Materials;
    engine::OrderedMap<std::string, Hide> Hides;
    engine::OrderedMap<std::string, Potion> Potions;
    // The key repeats the step's own To. GetMaxLevelForRarity reads To and ignores the key, so the
    // two have to agree.
    engine::OrderedMap<int32_t, ItemUpgrade> Upgrades;  // by the level reached

    // Fails for a rarity without any upgrade step.
    int32_t GetMaxLevelForRarity(ItemRarity rarity) const;
};

// Each type declared here has its field list in Items.cpp, and a new described type needs both.
DESCRIBED(ItemsTable::Item)
DESCRIBED(ItemsTable::Material)
DESCRIBED(ItemsTable::Hide)
DESCRIBED(ItemsTable::Potion)
DESCRIBED(ItemsTable::ItemUpgrade)
DESCRIBED(ItemsTable)
DESCRIBED(ItemsConfiguration::Item)
DESCRIBED(ItemsConfiguration)

}  // namespace configuration
