#pragma once
#include <memory>

#include "configuration/rules/FightKinds.h"
#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"
#include "meta/player/IPetComputeState.h"

namespace game {

// The hero as equipment, level, talents and other heroes make him. Every run starts with these values.
class IPlayerComputeState {
public:
    using DamageByTarget = engine::OrderedMap<configuration::AdditionalDamageTarget, int32_t>;

    virtual ~IPlayerComputeState() = default;

    virtual const framework::ReadOnlyProperty<int32_t>& HPTotal() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& HPValue() const = 0;  // before the factors
    virtual const framework::ReadOnlyProperty<int32_t>& DamageEquipment() const = 0;
    // With what is extra against each kind of target, by how common they are.
    virtual const framework::ReadOnlyProperty<int32_t>& DamageCombined() const = 0;
    virtual const framework::ReadOnlyProperty<float>& DamageWeaponModifier() const = 0;
    // For each of Constants::AdditionalDamageFlags.
    virtual const DamageByTarget& AdditionalDamageByTargetType() const = 0;
    virtual const PlayerAbilitiesComp& Abilities() const = 0;
    // Null for an empty place. Replaced whenever the values are computed anew.
    virtual std::shared_ptr<const IPetComputeState> Pet1() const = 0;
    virtual std::shared_ptr<const IPetComputeState> Pet2() const = 0;
};

}  // namespace game
