#include "profile/items/EquipmentState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/GameError.h"
#include "engine/core/Text.h"

namespace game {
namespace {

using configuration::ItemType;

constexpr std::optional<ItemSnapshot> EquipmentSnapshot::*Members[] = {
    &EquipmentSnapshot::Weapon,   &EquipmentSnapshot::Armor, &EquipmentSnapshot::Ring1,
    &EquipmentSnapshot::Ring2,    &EquipmentSnapshot::Pet1,  &EquipmentSnapshot::Pet2,
    &EquipmentSnapshot::Bracelet, &EquipmentSnapshot::Locket};
static_assert(std::size(Members) == EquipmentSlots.size());

std::shared_ptr<IItemState> DefaultWeapon(const configuration::LogicalConfiguration& rules,
                                          const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded) {
    const auto& weapon = rules.Constants.DefaultWeapon;
    if (!weapon) return nullptr;
    const auto& row = rules.Items.Items.at(engine::ToLower(weapon->Item));
    if (row.Type != ItemType::Weapon) return nullptr;
    return std::make_shared<Item>(row, rules.Items, tutorialItemUpgraded, weapon->Rarity, weapon->Level);
}

}  // namespace

EquipmentState::EquipmentState(const configuration::LogicalConfiguration& rules,
                               const framework::ReadOnlyProperty<bool>& tutorialItemUpgraded)
    : _rules(rules),
      _tutorialItemUpgraded(tutorialItemUpgraded),
      _defaultWeapon(DefaultWeapon(rules, tutorialItemUpgraded)) {}

std::size_t EquipmentState::IndexOf(EquipmentSlot slot) {
    const auto index = static_cast<std::size_t>(slot) - 1;
    if (index >= EquipmentSlots.size()) throw engine::GameError("slot");
    return index;
}

std::array<EquipmentSlot, 2> EquipmentState::SlotsFor(ItemType type) {
    switch (type) {
        case ItemType::Weapon: return {EquipmentSlot::Weapon, EquipmentSlot::Weapon};
        case ItemType::Armor: return {EquipmentSlot::Armor, EquipmentSlot::Armor};
        case ItemType::Ring: return {EquipmentSlot::Ring1, EquipmentSlot::Ring2};
        case ItemType::Pet: return {EquipmentSlot::Pet1, EquipmentSlot::Pet2};
        case ItemType::Bracelet: return {EquipmentSlot::Bracelet, EquipmentSlot::Bracelet};
        case ItemType::Locket: return {EquipmentSlot::Locket, EquipmentSlot::Locket};
    }
    throw engine::GameError("itemType");
}

const EquipmentState::Slot& EquipmentState::In(EquipmentSlot slot) const { return _slots[IndexOf(slot)]; }

bool EquipmentState::HasPlaceFor(ItemType type) const {
    return std::ranges::any_of(SlotsFor(type), [this](EquipmentSlot slot) { return !In(slot).Get(); });
}

EquipmentState::ItemPtr EquipmentState::ActualWeapon() const {
    const ItemPtr& worn = In(EquipmentSlot::Weapon).Get();
    return worn ? worn : _defaultWeapon;
}

std::vector<EquipmentState::ItemPtr> EquipmentState::Items() const {
    std::vector<ItemPtr> worn;
    for (const auto& slot : _slots) {
        if (slot.Get()) worn.push_back(slot.Get());
    }
    return worn;
}

std::vector<EquipmentState::ItemPtr> EquipmentState::Enumerate() const {
    std::vector<ItemPtr> all{ActualWeapon()};
    for (std::size_t i = 1; i < _slots.size(); ++i) all.push_back(_slots[i].Get());
    return all;
}

EquipmentSlot EquipmentState::GetFreeSlot(ItemType itemType) const {
    const auto [first, second] = SlotsFor(itemType);
    if (first == second || !In(first).Get()) return first;
    return In(second).Get() ? EquipmentSlot::None : second;
}

EquipmentSlot EquipmentState::GetItemSlot(IItemState& item) const {
    for (EquipmentSlot slot : SlotsFor(item.Configuration().Type)) {
        if (In(slot).Get().get() == &item) return slot;
    }
    return EquipmentSlot::None;
}

std::shared_ptr<Item> EquipmentState::EquipInSlot(EquipmentSlot slot, std::shared_ptr<Item> item) {
    auto& place = _slots[IndexOf(slot)];
    auto previous = std::const_pointer_cast<Item>(place.Get());  // whoever takes an item may change it
    place.Set(std::move(item));
    return previous;
}

EquipmentSnapshot EquipmentState::Store() const {
    EquipmentSnapshot snapshot;
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        if (const auto& worn = _slots[i].Get()) snapshot.*Members[i] = worn->Store();
    }
    return snapshot;
}

void EquipmentState::Restore(const EquipmentSnapshot* snapshot) {
    _rowless.clear();
    for (std::size_t i = 0; i < _slots.size(); ++i) {
        const ItemSnapshot* saved = snapshot && snapshot->*Members[i] ? &*(snapshot->*Members[i]) : nullptr;
        auto item = saved ? Item::Restore(*saved, _rules.Items, _tutorialItemUpgraded) : nullptr;
        if (saved && !item) _rowless.push_back(*saved);
        _slots[i].Set(std::move(item));
    }
}

}  // namespace game
