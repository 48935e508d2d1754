/*
 * Draws random items and materials from the rules. The constructor sorts the item rows into those
 * that raids drop and all rows by type; the Generate methods choose a row and a rarity, and Make
 * builds the item. Nothing is stored or awarded here, so a result belongs to the caller alone.
 * Rows are kept as pointers into the rules, which must therefore outlive the service and stay in
 * place.
 */
#include "meta/items/ItemGeneratorService.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/GameError.h"

namespace game {

using configuration::ItemRarity;
using configuration::RowKey;

namespace {

engine::OrderedMap<std::string, float> DropWeights(const configuration::RaidsConfiguration& raids) {
    engine::OrderedMap<std::string, float> weights;
    for (const auto& [raid, drops] : raids.RaidsDrop) {
        // Weights of one item add up over the raids, so 0 in one raid and 0.5 in another give 0.5,
        // and the item counts as dropped.
        for (const auto& [item, weight] : drops) weights[RowKey(item)] += weight;
    }
    return weights;
}

}  // namespace

ItemGeneratorService::ItemGeneratorService(const configuration::LogicalConfiguration& rules,
                                           const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded,
                                           engine::IRandom& random)
    : _table(rules.Items), _tutorialItemUpgraded(tutorialItemUpgraded), _random(random) {
    const auto weights = DropWeights(rules.Raids);
    const auto& defaultWeapon = rules.Constants.DefaultWeapon;
    for (const auto& [name, row] : _table.Items) {
        // Filled before the filters below, so that a type of which nothing drops still has rows to
        // fall back on.
        _allByType[row.Type].push_back(&row);
        const float* weight = weights.Find(name);
        if (!weight || *weight <= 0) continue;
        // The default weapon is left out of the drops even when a raid lists it, so CanGenerate by
        // name says no to it.
        if (defaultWeapon && RowKey(defaultWeapon->Item) == name) continue;
        _items.Add(name, &row);
        _itemsByType[row.Type].push_back(&row);
    }
}

ItemGeneratorService::Made ItemGeneratorService::Make(const Row& row, ItemRarity rarity) const {
    return std::make_shared<Item>(row, _table, _tutorialItemUpgraded, rarity, 1);
}

// Each type is as likely as the others.
const ItemGeneratorService::Row& ItemGeneratorService::AnyRow() const {
    const auto& items = _itemsByType.empty() ? _allByType : _itemsByType;
    if (items.empty()) throw engine::GameError("Collection is empty");
    // The type is drawn before the item, so a single weapon comes up about as often as nine rings
    // together. The index must stay below the size, so the upper end of Range has to be exclusive.
    const auto type = items.begin() + _random.Range(0, static_cast<int32_t>(items.size()));
    return *_random.Pick(type->second);
}

ItemGeneratorService::Made ItemGeneratorService::GenerateItem(const ItemGeneratorRequest& request) const {
    const Row* row = request.Items ? _table.Items.Find(request.Items->PeekRandom(_random)) : &AnyRow();
    // Drawn after the item, and even when the name is unknown. With a seeded random, another order
    // would give other results.
    const ItemRarity rarity = request.Rarities.PeekRandom(_random);
    return row ? Make(*row, rarity) : nullptr;
}

ItemGeneratorService::Made ItemGeneratorService::GenerateItem(configuration::ItemType type,
                                                              ItemRarity rarity) const {
    // A type without drops uses all its rows; one that the rules don't have at all fails in `at`.
    const auto* dropped = _itemsByType.Find(type);
    return Make(*_random.Pick(dropped ? *dropped : _allByType.at(type)), rarity);
}

ItemGeneratorService::Made ItemGeneratorService::GenerateItem(const std::string& name,
                                                              ItemRarity rarity) const {
    // Only dropped items are found here, so ask CanGenerate first about a name that may not be
    // among them.
    return Make(*_items.at(name), rarity);
}

ItemGeneratorService::Made ItemGeneratorService::GenerateItem(ItemRarity rarity) const {
    return Make(AnyRow(), rarity);
}

framework::WeightedCollection<ItemRarity> ItemGeneratorService::Rarities(
    const std::vector<float>& rarityWeight) const {
    framework::WeightedCollection<ItemRarity> rarities;
    for (std::size_t i = 0; i <= static_cast<std::size_t>(ItemRarity::Mythic); ++i) {
        // Weights {70, 20, 10} give 70, 20, 10 and then 10 again for each rarity up to Mythic. An
        // empty list gives 1 to the first rarity and 0 to the others; it is tested first because
        // size() - 1 would wrap around.
        const float weight =
            rarityWeight.empty() ? i == 0 : rarityWeight[std::min(i, rarityWeight.size() - 1)];
        rarities.Add(static_cast<ItemRarity>(i), weight);
    }
    return rarities;
}

ItemRarity ItemGeneratorService::GenerateRarity(const std::vector<float>& rarityWeight) const {
    return Rarities(rarityWeight).PeekRandom(_random);
}

std::string ItemGeneratorService::GenerateMaterial() const {
    const auto& materials = _table.Materials;
    if (materials.empty()) throw engine::GameError("Collection is empty");
    return (materials.begin() + _random.Range(0, static_cast<int32_t>(materials.size())))->first;
}

engine::OrderedMap<std::string, int32_t> ItemGeneratorService::GenerateMaterials(int32_t count) const {
    engine::OrderedMap<std::string, int32_t> made;
    // Each unit is a draw of its own, and a count of zero or less gives an empty map.
    for (int32_t i = 0; i < count; ++i) ++made[GenerateMaterial()];
    return made;
}

ItemGeneratorService::Made ItemGeneratorService::GenerateItemFromPool(const Names& pool) const {
    std::vector<const Row*> known;
    for (const auto& name : pool) {
        // Looks in the whole table, so items that no raid drops can come up too. A name listed
        // twice is kept twice and so has two places in the draw.
        if (const Row* row = _table.Items.Find(name)) known.push_back(row);
    }
    return known.empty() ? nullptr : Make(*_random.Pick(known), ItemRarity::Common);
}

std::string ItemGeneratorService::GenerateMaterialFromPool(const Names& pool) const {
    Names known;
    std::ranges::copy_if(pool, std::back_inserter(known),
                         [this](auto& name) { return _table.Materials.contains(name); });
    return known.empty() ? "" : _random.Pick(known);
}

}  // namespace game
