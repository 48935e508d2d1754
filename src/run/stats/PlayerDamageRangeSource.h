#pragma once
#include "engine/core/OrderedMap.h"
#include "run/stats/IDamageRangeSource.h"

namespace game {

// The hero's damage in a run: what he wears, which stays the same, and what his abilities add.
class PlayerDamageRangeSource final : public IDamageRangeSource {
public:
    template <class T>
    using ByTarget = engine::OrderedMap<AdditionalDamageTarget, T>;

    // From abilities; see Update in abilities/PlayerComponentsExtensions.h.
    struct Bonuses {
        ByTarget<float> AdditionalFactor;  // added to 1 for each kind that the target is
        int32_t DamageValue = 0;           // points after all factors
        float DamageModifiers = 0;         // of the whole damage
        float DamageBoostModifiers = 0;    // of the equipment's damage
        float CriticalChance = 0;
        float CriticalMultiplier = 0;
    };

    // additional: points by kind of target.
    PlayerDamageRangeSource(int32_t damageEquipment, float damageWeaponModifier, ByTarget<int32_t> additional)
        : _damageEquipment(damageEquipment),
          _damageWeaponModifier(damageWeaponModifier),
          _additional(std::move(additional)) {}

    const Bonuses& Abilities() const { return _bonuses; }
    void SetAbilities(Bonuses bonuses) { _bonuses = std::move(bonuses); }

    float CriticalChance() const override { return _bonuses.CriticalChance; }
    float CriticalMultiplier() const override { return _bonuses.CriticalMultiplier; }
    int32_t GetFullDamage(AdditionalDamageTarget target) const override;
    std::string Log(AdditionalDamageTarget target) const override;

    // The base damage of abilities that strike by themselves.
    int32_t AbilitiesDamage() const { return _damageEquipment; }
    int32_t BoostedAbilitiesDamage() const;

private:
    int32_t _damageEquipment;
    float _damageWeaponModifier;
    ByTarget<int32_t> _additional;
    Bonuses _bonuses;
};

}  // namespace game
