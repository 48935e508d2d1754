#pragma once
#include <array>
#include <memory>

#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/rules/FightKinds.h"
#include "configuration/rules/Pets.h"
#include "engine/core/OrderedMap.h"
#include "framework/reactive/ReactiveProperty.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class AbilitiesService;
class Item;
class MetaState;

// What an equipped pet brings to a run.
struct PetComputeState {
    const configuration::PetsTable::Pet& Configuration;
    PlayerAbilitiesComp Abilities;  // the hero's and its own
    int32_t Damage = 0;
    float DamageModifier = 0;
};

// The hero as equipment, level, talents and other heroes make him. Every run starts with these values.
// Brought up to date after each operation: see ProfileDoor.
class PlayerComputeState final {
public:
    using DamageByTarget = engine::OrderedMap<configuration::AdditionalDamageTarget, int32_t>;

    const framework::ReadOnlyProperty<int32_t>& HPTotal() const { return _hpTotal; }
    const framework::ReadOnlyProperty<int32_t>& HPValue() const { return _hpValue; }  // before the factors
    // Of hero and items alone: a run adds what his abilities give.
    int32_t HPBase() const { return _hpBase; }
    // What enemies who are as strong as the hero reckon with: HPTotal, with half of the abilities' flat
    // health.
    int32_t HPMatched() const { return _hpMatched; }
    const framework::ReadOnlyProperty<int32_t>& DamageEquipment() const { return _damageEquipment; }
    // With what is extra against each kind of target, by how common they are.
    const framework::ReadOnlyProperty<int32_t>& DamageCombined() const { return _damageCombined; }
    const framework::ReadOnlyProperty<float>& DamageWeaponModifier() const { return _damageWeaponModifier; }
    // For each of Constants::AdditionalDamageFlags.
    const DamageByTarget& AdditionalDamageByTargetType() const { return _extraDamage; }
    const PlayerAbilitiesComp& Abilities() const { return _abilities; }
    // Null for an empty place. Replaced whenever the values are computed anew.
    std::shared_ptr<const PetComputeState> Pet1() const { return _pets[0]; }
    std::shared_ptr<const PetComputeState> Pet2() const { return _pets[1]; }

    void Update(const MetaState& profile, const configuration::LogicalConfiguration& rules,
                const AbilitiesService& abilities);

private:
    // What the worn items add up to.
    struct ItemSums {
        int32_t hp = 0;
        int32_t damage = 0;
        int32_t petDamage = 0;
    };

    void TakeAbilities(const MetaState& profile);
    ItemSums TakeItems(const MetaState& profile);
    int32_t Combine(int32_t damage, const configuration::LogicalConfiguration& rules,
                    const AbilitiesService& abilities) const;
    std::shared_ptr<const PetComputeState> MakePet(const Item* pet, int32_t petDamage,
                                                   const configuration::LogicalConfiguration& rules,
                                                   const AbilitiesService& abilities) const;

    framework::ReactiveProperty<int32_t> _hpValue;
    framework::ReactiveProperty<int32_t> _hpTotal;
    int32_t _hpBase = 0;
    int32_t _hpMatched = 0;
    framework::ReactiveProperty<int32_t> _damageEquipment;
    framework::ReactiveProperty<int32_t> _damageCombined;
    framework::ReactiveProperty<float> _damageWeaponModifier;
    DamageByTarget _extraDamage;
    PlayerAbilitiesComp _abilities;
    std::array<std::shared_ptr<const PetComputeState>, 2> _pets;
};

}  // namespace game
