#pragma once
#include <memory>

#include "engine/core/OrderedMap.h"
#include "framework/random/WeightedCollection.h"
#include "profile/ItemGeneratorRequest.h"
#include "profile/items/Item.h"

namespace game {

// Makes all random items and materials. It gives nobody anything. Items are at level 1.
class IItemGeneratorService {
public:
    using ItemRarity = configuration::ItemRarity;
    using Names = std::vector<std::string>;
    using Made = std::shared_ptr<Item>;

    virtual ~IItemGeneratorService() = default;

    // Null when the name drawn isn't in the rules.
    virtual Made GenerateItem(const ItemGeneratorRequest& request) const = 0;
    // Of those that some chapter drops. Fails when there is none.
    virtual Made GenerateItem(configuration::ItemType type, ItemRarity rarity) const = 0;
    virtual Made GenerateItem(const std::string& name, ItemRarity rarity) const = 0;
    virtual bool CanGenerate(const std::string& name) const = 0;
    virtual Made GenerateItem(ItemRarity rarity) const = 0;
    // Of weights by rarity; the last one also counts for all above it.
    virtual framework::WeightedCollection<ItemRarity> Rarities(
        const std::vector<float>& rarityWeight) const = 0;
    virtual ItemRarity GenerateRarity(const std::vector<float>& rarityWeight) const = 0;
    virtual std::string GenerateMaterial() const = 0;
    // How often each came up, in the order in which they first did.
    virtual engine::OrderedMap<std::string, int32_t> GenerateMaterials(int32_t count) const = 0;
    // Common ones; null or empty when the rules have none of the names.
    virtual Made GenerateItemFromPool(const Names& pool) const = 0;
    virtual std::string GenerateMaterialFromPool(const Names& pool) const = 0;
};

}  // namespace game
