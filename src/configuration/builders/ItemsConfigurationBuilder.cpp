#include "configuration/builders/ItemsConfigurationBuilder.h"

#include <algorithm>

#include "configuration/rules/RowKey.h"
#include "engine/core/CopyMembers.h"
#include "engine/core/GameError.h"

namespace configuration {
namespace {

constexpr int32_t levelsPerRarity = 70;
constexpr int32_t rarities = static_cast<int32_t>(ItemRarity::Mythic) + 1;

// The last value stands for all places behind it.
int32_t Clamped(const std::vector<int32_t>& values, std::size_t place) {
    return values[std::min(place, values.size() - 1)];
}

std::vector<float> CharacteristicByLevel(int32_t base, int32_t increase) {
    std::vector<float> values;
    for (uint32_t level = 0; level < levelsPerRarity; ++level) {
        const auto added = static_cast<int32_t>(level * static_cast<uint32_t>(increase));
        values.push_back(static_cast<float>(base) + static_cast<float>(added));
    }
    return values;
}

}  // namespace

ItemsConfiguration::Item ItemsConfigurationBuilder::Build(const ItemsTable::Item& source) {
    if (source.MainStatValue.empty())
        throw engine::GameError("Item " + source.Name + " has no MainStatValue");
    if (source.MainStatIncrease.empty())
        throw engine::GameError("Item " + source.Name + " has no MainStatIncrease");

    ItemsConfiguration::Item item;
    engine::CopyMembers(item, source);
    item.MainCharacteristic = source.MainStat;
    item.UpgradeMaterial = source.LvlUpMaterial;

    for (int32_t i = 0; i < rarities; ++i) {
        const auto rarity = static_cast<ItemRarity>(i);
        item.CharacteristicValue.Add(rarity, CharacteristicByLevel(Clamped(source.MainStatValue, i),
                                                                   Clamped(source.MainStatIncrease, i)));
        item.Abilities.Add(rarity, {});
    }
    for (std::size_t i = 0; i < source.Abilities.size(); ++i) {
        const int32_t rarity = source.AbilitiesUnlock.empty() ? 0 : Clamped(source.AbilitiesUnlock, i);
        item.Abilities.at(static_cast<ItemRarity>(rarity)).push_back(RowKey(source.Abilities[i]));
    }
    return item;
}

ItemsConfiguration ItemsConfigurationBuilder::Build(const ItemsTable& source) {
    ItemsConfiguration section;
    for (const auto& item : source.Items) section.Items.Add(item.Name, Build(item));
    for (const auto& material : source.Materials) section.Materials.Add(material.Name, material);
    for (const auto& hide : source.Hides) section.Hides.Add(hide.Name, hide);
    for (const auto& potion : source.Potions) section.Potions.Add(potion.Name, potion);
    for (const auto& upgrade : source.Upgrades) section.Upgrades.Add(upgrade.To, upgrade);
    return section;
}

}  // namespace configuration
