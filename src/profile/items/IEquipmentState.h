#pragma once
#include <array>

#include "framework/reactive/ReactiveProperty.h"
#include "profile/Enumerations.h"
#include "profile/items/Item.h"

namespace game {

// Slots that can hold something, in the order in which everything goes through them.
inline constexpr std::array EquipmentSlots{
    EquipmentSlot::Weapon, EquipmentSlot::Armor, EquipmentSlot::Ring1,    EquipmentSlot::Ring2,
    EquipmentSlot::Pet1,   EquipmentSlot::Pet2,  EquipmentSlot::Bracelet, EquipmentSlot::Locket};

// What the hero wears.
class IEquipmentState {
public:
    using ItemPtr = std::shared_ptr<IItemState>;
    using Slot = framework::ReadOnlyProperty<ItemPtr>;

    virtual ~IEquipmentState() = default;

    // Null while the slot is empty. EquipmentSlot::None throws a GameError.
    virtual const Slot& In(EquipmentSlot slot) const = 0;
    // The weapon worn or else the one that every hero has; null when the rules have none.
    virtual ItemPtr ActualWeapon() const = 0;
    // What is worn, in the order of the slots.
    virtual std::vector<ItemPtr> Items() const = 0;

    // Hints, which the meta context keeps.
    virtual const framework::ReadOnlyProperty<bool>& CanAnyItemBeUpgraded() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& CanAnyItemBeEquipped() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& CanAnyItemBeFused() const = 0;
};

}  // namespace game
