#include "profile/items/Item.h"

#include <algorithm>

#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "framework/collections/Collections.h"
#include "profile/snapshots/ItemSnapshot.h"

namespace game {
namespace {

using namespace configuration;

// A saved level below 1 counts as 1, and a rarity that the rules forgot as worthless: an odd item must not
// cost the player the others.
float ValueAt(const ItemsConfiguration::Item& row, ItemRarity rarity, int32_t level) {
    const auto* values = row.CharacteristicValue.Find(rarity);
    return values ? framework::ByIndexClamped(*values, std::max(level, 1) - 1) : 0;
}

std::vector<PlayerAbilityId> AbilitiesUpTo(const ItemsConfiguration::Item& row, ItemRarity highest) {
    std::vector<PlayerAbilityId> abilities;
    for (int rarity = 0; rarity <= static_cast<int>(highest); ++rarity) {
        const auto* names = row.Abilities.Find(static_cast<ItemRarity>(rarity));
        if (!names) continue;
        for (const std::string& name : *names) {
            if (const auto ability = engine::ParseEnum<PlayerAbilityId>(name)) abilities.push_back(*ability);
        }
    }
    return abilities;
}

std::optional<ItemsConfiguration::ItemUpgrade> CostAfter(const ItemsConfiguration& table, int32_t level,
                                                         bool tutorialCompleted) {
    const int32_t next = engine::AddSaturated(level, 1);
    if (!tutorialCompleted) return ItemsConfiguration::ItemUpgrade{.To = next};
    const auto* upgrade = table.Upgrades.Find(next);
    return upgrade ? std::optional(*upgrade) : std::nullopt;
}

}  // namespace

Item::Item(const ItemsConfiguration::Item& configuration, const ItemsConfiguration& table,
           const Value<bool>& upgradeTutorialCompleted, ItemRarity rarity, int32_t level)
    : _configuration(configuration),
      _rarity(rarity),
      _level(level),
      _characteristicValue(Derive(
          [&row = configuration](ItemRarity rarity, int32_t level) { return ValueAt(row, rarity, level); },
          _rarity, _level)),
      _characteristicUpgrade(Derive(
          [&row = configuration](ItemRarity rarity, int32_t level) {
              return ValueAt(row, rarity, engine::AddSaturated(level, 1)) - ValueAt(row, rarity, level);
          },
          _rarity, _level)),
      _abilities(
          Derive([&row = configuration](ItemRarity rarity) { return AbilitiesUpTo(row, rarity); }, _rarity)),
      _upgradeCost(
          Derive([&table](int32_t level, bool completed) { return CostAfter(table, level, completed); },
                 _level, upgradeTutorialCompleted)) {}

std::shared_ptr<Item> Item::Restore(const ItemSnapshot& snapshot, const ItemsConfiguration& table,
                                    const Value<bool>& upgradeTutorialCompleted) {
    if (snapshot.Name.empty()) return nullptr;
    const auto* row = table.Items.Find(snapshot.Name);
    if (!row) {
        engine::Log::Error("Could not restore item " + snapshot.Name);
        return nullptr;
    }
    return std::make_shared<Item>(*row, table, upgradeTutorialCompleted, snapshot.Rarity, snapshot.Level);
}

ItemSnapshot Item::Store() const { return {_configuration.Name, _rarity.Get(), _level.Get()}; }

void Item::IncreaseLevel() { _level.Set(engine::AddSaturated(_level.Get(), 1)); }

void Item::IncreaseRarity() {
    if (_rarity.Get() < ItemRarity::Mythic)
        SetRarity(static_cast<ItemRarity>(static_cast<int>(_rarity.Get()) + 1));
}

void Item::SetRarity(ItemRarity rarity) { _rarity.Set(rarity); }

}  // namespace game
