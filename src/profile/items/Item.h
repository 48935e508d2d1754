#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "configuration/rules/Items.h"
#include "configuration/rules/PlayerAbilityId.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

struct ItemSnapshot;

// A piece of equipment that somebody owns: the inventory, an equipment slot, or a dialog that shows it. Only
// the controllers of the meta game change it; everybody else holds an IItemState, the same object as a
// constant.
class Item {
public:
    using ItemsConfiguration = configuration::ItemsConfiguration;
    using ItemRarity = configuration::ItemRarity;
    template <class T>
    using Value = framework::ReadOnlyProperty<T>;

    // Upgrades cost nothing until the player has learned to upgrade.
    Item(const ItemsConfiguration::Item& configuration, const ItemsConfiguration& table,
         const Value<bool>& upgradeTutorialCompleted, ItemRarity rarity, int32_t level);
    Item(const Item&) = delete;
    Item& operator=(const Item&) = delete;

    // Null, with a line in the log, for an item that the rules don't have now.
    static std::shared_ptr<Item> Restore(const ItemSnapshot& snapshot, const ItemsConfiguration& table,
                                         const Value<bool>& upgradeTutorialCompleted);
    ItemSnapshot Store() const;

    const ItemsConfiguration::Item& Configuration() const { return _configuration; }
    const Value<ItemRarity>& Rarity() const { return _rarity; }
    const Value<int32_t>& Level() const { return _level; }

    // The main characteristic, and what the next level adds to it.
    const Value<float>& CharacteristicValue() const { return _characteristicValue; }
    const Value<float>& CharacteristicUpgrade() const { return _characteristicUpgrade; }
    // Those of this rarity and of all below it. One that stands here twice counts twice.
    const Value<std::vector<configuration::PlayerAbilityId>>& Abilities() const { return _abilities; }
    // Of the next level; nothing when there is none.
    const Value<std::optional<ItemsConfiguration::ItemUpgrade>>& UpgradeCost() const { return _upgradeCost; }

    float WeaponShotReloadTime() const { return _configuration.SecondStat1Value; }
    float WeaponProjectileSpeed() const { return _configuration.SecondStat2Value; }
    float WeaponPushFactor() const { return _configuration.WeaponPushFactor; }
    float WeaponHitBoxModifier() const { return _configuration.WeaponHitBoxModifier; }

    void IncreaseLevel();
    void IncreaseRarity();  // up to Mythic
    void SetRarity(ItemRarity rarity);

private:
    const ItemsConfiguration::Item& _configuration;
    framework::ReactiveProperty<ItemRarity> _rarity;
    framework::ReactiveProperty<int32_t> _level;
    Value<float> _characteristicValue;
    Value<float> _characteristicUpgrade;
    Value<std::vector<configuration::PlayerAbilityId>> _abilities;
    Value<std::optional<ItemsConfiguration::ItemUpgrade>> _upgradeCost;
};

using IItemState = const Item;

}  // namespace game
