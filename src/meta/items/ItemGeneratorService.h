#pragma once
#include "meta/items/IItemGeneratorService.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class ItemGeneratorService final : public IItemGeneratorService {
public:
    ItemGeneratorService(const configuration::LogicalConfiguration& rules,
                         const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded,
                         engine::IRandom& random);

    Made GenerateItem(const ItemGeneratorRequest& request) const override;
    Made GenerateItem(configuration::ItemType type, ItemRarity rarity) const override;
    Made GenerateItem(const std::string& name, ItemRarity rarity) const override;
    bool CanGenerate(const std::string& name) const override { return _items.contains(name); }
    Made GenerateItem(ItemRarity rarity) const override;
    framework::WeightedCollection<ItemRarity> Rarities(const std::vector<float>& rarityWeight) const override;
    ItemRarity GenerateRarity(const std::vector<float>& rarityWeight) const override;
    std::string GenerateMaterial() const override;
    engine::OrderedMap<std::string, int32_t> GenerateMaterials(int32_t count) const override;
    Made GenerateItemFromPool(const Names& pool) const override;
    std::string GenerateMaterialFromPool(const Names& pool) const override;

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
};

}  // namespace game
