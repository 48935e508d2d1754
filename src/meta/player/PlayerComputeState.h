#pragma once
#include <array>

#include "meta/player/IPlayerComputeState.h"

namespace configuration {
struct LogicalConfiguration;
}

namespace game {

class IAbilitiesService;
class Item;
class MetaState;

// Brought up to date after each operation: see ProfileDoor.
class PlayerComputeState final : public IPlayerComputeState {
public:
    const framework::ReadOnlyProperty<int32_t>& HPTotal() const override { return _hpTotal; }
    const framework::ReadOnlyProperty<int32_t>& HPValue() const override { return _hpValue; }
    const framework::ReadOnlyProperty<int32_t>& DamageEquipment() const override { return _damageEquipment; }
    const framework::ReadOnlyProperty<int32_t>& DamageCombined() const override { return _damageCombined; }
    const framework::ReadOnlyProperty<float>& DamageWeaponModifier() const override {
        return _damageWeaponModifier;
    }
    const DamageByTarget& AdditionalDamageByTargetType() const override { return _extraDamage; }
    const PlayerAbilitiesComp& Abilities() const override { return _abilities; }
    std::shared_ptr<const IPetComputeState> Pet1() const override { return _pets[0]; }
    std::shared_ptr<const IPetComputeState> Pet2() const override { return _pets[1]; }

    void Update(const MetaState& profile, const configuration::LogicalConfiguration& rules,
                const IAbilitiesService& abilities);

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
                    const IAbilitiesService& abilities) const;
    std::shared_ptr<const IPetComputeState> MakePet(const Item* pet, int32_t petDamage,
                                                    const configuration::LogicalConfiguration& rules,
                                                    const IAbilitiesService& abilities) const;

    framework::ReactiveProperty<int32_t> _hpValue;
    framework::ReactiveProperty<int32_t> _hpTotal;
    framework::ReactiveProperty<int32_t> _damageEquipment;
    framework::ReactiveProperty<int32_t> _damageCombined;
    framework::ReactiveProperty<float> _damageWeaponModifier;
    DamageByTarget _extraDamage;
    PlayerAbilitiesComp _abilities;
    std::array<std::shared_ptr<const IPetComputeState>, 2> _pets;
};

}  // namespace game
