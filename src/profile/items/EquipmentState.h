#pragma once
#include <array>

#include "framework/lifetime/ADisposable.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/Enumerations.h"
#include "profile/IPersistentState.h"
#include "profile/items/Item.h"
#include "profile/snapshots/EquipmentSnapshot.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

// Slots that can hold something, in the order in which everything goes through them.
inline constexpr std::array EquipmentSlots{
    EquipmentSlot::Weapon, EquipmentSlot::Armor, EquipmentSlot::Ring1,    EquipmentSlot::Ring2,
    EquipmentSlot::Pet1,   EquipmentSlot::Pet2,  EquipmentSlot::Bracelet, EquipmentSlot::Locket};

// What the hero wears.
class EquipmentState final : public framework::ADisposable, public IPersistentState<EquipmentSnapshot> {
public:
    using ItemPtr = std::shared_ptr<IItemState>;
    using Slot = framework::ReadOnlyProperty<ItemPtr>;

    EquipmentState(const configuration::LogicalConfiguration& rules,
                   const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded);

    // Null while the slot is empty. EquipmentSlot::None throws a GameError.
    const Slot& In(EquipmentSlot slot) const;
    // The weapon worn or else the one that every hero has; null when the rules have none.
    ItemPtr ActualWeapon() const;
    // What is worn, in the order of the slots.
    std::vector<ItemPtr> Items() const;

    // Hints, which the meta context keeps.
    const framework::ReadOnlyProperty<bool>& CanAnyItemBeUpgraded() const { return _anyUpgradeable; }
    const framework::ReadOnlyProperty<bool>& CanAnyItemBeEquipped() const { return _anyEquippable; }
    const framework::ReadOnlyProperty<bool>& CanAnyItemBeFused() const { return _anyFusable; }

    // What every slot holds, null for an empty one; an empty weapon slot gives the weapon that every hero
    // has.
    std::vector<ItemPtr> Enumerate() const;

    // The places for a type of item. Most have one, which stands here twice.
    static std::array<EquipmentSlot, 2> SlotsFor(configuration::ItemType type);
    bool HasPlaceFor(configuration::ItemType type) const;
    // Where an item of this type would go: None when both places of a ring or pet are taken. Other slots are
    // named even when they are.
    EquipmentSlot GetFreeSlot(configuration::ItemType itemType) const;
    // None when this very item isn't worn.
    EquipmentSlot GetItemSlot(IItemState& item) const;

    // Gives back what was there, or null. Whether the item fits the slot is the caller's business.
    std::shared_ptr<Item> EquipInSlot(EquipmentSlot slot, std::shared_ptr<Item> item);
    std::shared_ptr<Item> UnequipSlot(EquipmentSlot slot) { return EquipInSlot(slot, nullptr); }
    // What was worn when the file was written, and has no row now.
    std::vector<ItemSnapshot> TakeRowless() { return std::exchange(_rowless, {}); }

    void SetCanAnyItemBeUpgraded(bool value) { _anyUpgradeable.Set(value); }
    void SetCanAnyItemBeEquipped(bool value) { _anyEquippable.Set(value); }
    void SetAnyItemCanBeFused(bool value) { _anyFusable.Set(value); }

    EquipmentSnapshot Store() const override;
    void Restore(const EquipmentSnapshot* snapshot) override;

private:
    static std::size_t IndexOf(EquipmentSlot slot);

    const configuration::LogicalConfiguration& _rules;
    framework::ReadOnlyProperty<bool> _tutorialItemUpgraded;
    std::array<framework::ReactiveProperty<ItemPtr>, EquipmentSlots.size()> _slots;
    ItemPtr _defaultWeapon;
    std::vector<ItemSnapshot> _rowless;
    framework::ReactiveProperty<bool> _anyUpgradeable;
    framework::ReactiveProperty<bool> _anyEquippable;
    framework::ReactiveProperty<bool> _anyFusable;
};

}  // namespace game
