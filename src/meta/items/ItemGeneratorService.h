#pragma once
#include <memory>

#include "engine/core/OrderedMap.h"
#include "framework/random/WeightedCollection.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/items/Item.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// Makes all random items and materials. It gives nobody anything. Items are at level 1.
class ItemGeneratorService final {
public:
    using ItemRarity = configuration::ItemRarity;
    using Names = std::vector<std::string>;
    using Made = std::shared_ptr<Item>;

    ItemGeneratorService(const configuration::LogicalConfiguration& rules,
                         const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded,
                         engine::IRandom& random);

    // Null when the name drawn isn't in the rules.
    Made GenerateItem(const ItemGeneratorRequest& request) const;
    // Of those that some chapter drops; where none does, any of the type. Fails when the rules have none.
    Made GenerateItem(configuration::ItemType type, ItemRarity rarity) const;
    Made GenerateItem(const std::string& name, ItemRarity rarity) const;
    bool CanGenerate(const std::string& name) const { return _items.contains(name); }
    // Of any type without one.
    bool CanGenerate(std::optional<configuration::ItemType> type) const {
        return type ? _allByType.contains(*type) : !_allByType.empty();
    }
    Made GenerateItem(ItemRarity rarity) const;
    // Of weights by rarity; the last one also counts for all above it.
    framework::WeightedCollection<ItemRarity> Rarities(const std::vector<float>& rarityWeight) const;
    ItemRarity GenerateRarity(const std::vector<float>& rarityWeight) const;
    std::string GenerateMaterial() const;
    // How often each came up, in the order in which they first did.
    engine::OrderedMap<std::string, int32_t> GenerateMaterials(int32_t count) const;
    // Common ones; null or empty when the rules have none of the names.
    Made GenerateItemFromPool(const Names& pool) const;
    std::string GenerateMaterialFromPool(const Names& pool) const;

private:
    using Row = configuration::ItemsConfiguration::Item;

    const Row& AnyRow() const;
    Made Make(const Row& row, ItemRarity rarity) const;

    const configuration::ItemsConfiguration& _table;
    framework::ReadOnlyProperty<bool> _tutorialItemUpgraded;
    engine::IRandom& _random;
    // What some chapter drops, in the order of the rules.
    engine::OrderedMap<std::string, const Row*> _items;
    engine::OrderedMap<configuration::ItemType, std::vector<const Row*>> _itemsByType;
    engine::OrderedMap<configuration::ItemType, std::vector<const Row*>> _allByType;
};

}  // namespace game
