/*
 * Lists the described fields of the item types and finds the highest level that upgrades allow for
 * a rarity. The sheet row and the configuration item are described separately because their fields
 * differ, for example MainStat against MainCharacteristic.
 */
#include "configuration/rules/Items.h"

#include <algorithm>
#include <optional>

#include "configuration/rules/RowNote.h"
#include "engine/core/GameError.h"

namespace configuration {

// ItemUpgrade is the one row type here without a row name: it has no Name and is identified by the
// level in To.
DESCRIPTION(ItemsTable::Item, NOTE(Name, RowNameNote), NameKey, DescriptionKey, Type, Sprite, View,
            WeaponModifier, PetDamageModifier, MainStat, MainStatValue, MainStatIncrease, SecondStat1Value,
            SecondStat2Value, Abilities, AbilitiesUnlock, LvlUpMaterial, DefaultProjectile, FireProjectile,
            IceProjectile, BoltProjectile, PoisonProjectile, WeaponPushFactor, WeaponHitBoxModifier,
            WeaponView, ArmorView, PetConfiguration)
DESCRIPTION(ItemsTable::Material, NOTE(Name, RowNameNote), NameKey, DescriptionKey, Sprite)
DESCRIPTION(ItemsTable::Hide, NOTE(Name, RowNameNote), NameKey, Sprite, Rarity)
DESCRIPTION(ItemsTable::Potion, NOTE(Name, RowNameNote), NameKey, DescriptionKey, Ability, Sprite, Rarity,
            Group)
DESCRIPTION(ItemsTable::ItemUpgrade, To, Soft, Materials, Rarity)
DESCRIPTION(ItemsTable, NOTE(Items, "Items"), NOTE(Materials, "Materials"), NOTE(Hides, "Hides"),
            NOTE(Potions, "Potions"), NOTE(Upgrades, "ItemUpgrades"))
DESCRIPTION(ItemsConfiguration::Item, Name, NameKey, DescriptionKey, Type, Sprite, View, DefaultProjectile,
            FireProjectile, IceProjectile, BoltProjectile, PoisonProjectile, WeaponModifier,
            PetDamageModifier, MainCharacteristic, CharacteristicValue, SecondStat1Value, SecondStat2Value,
            Abilities, UpgradeMaterial, WeaponPushFactor, WeaponHitBoxModifier, WeaponView, ArmorView,
            PetConfiguration)
DESCRIPTION(ItemsConfiguration, Items, Materials, Hides, Potions, Upgrades)

int32_t ItemsConfiguration::GetMaxLevelForRarity(ItemRarity rarity) const {
    // Stays empty until a step matches, which keeps "no step" apart from a real level of 0.
    std::optional<int32_t> highest;
    for (const auto& [to, upgrade] : Upgrades) {
        // The first match is compared with itself, and later ones with the best so far: levels 10,
        // 30, 20 give 10, 30, 30. The result doesn't depend on the order of the steps.
        if (upgrade.Rarity == rarity) highest = std::max(upgrade.To, highest.value_or(upgrade.To));
    }
    if (!highest)
        throw engine::GameError("There is no upgrade for items of rarity " + engine::ToText(rarity));
    return *highest;
}

}  // namespace configuration
