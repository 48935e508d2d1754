#pragma once
#include <cstdint>
#include <string>

#include "configuration/rules/FightKinds.h"

namespace game {

// The attacker's side of a hit.
class IDamageRangeSource {
public:
    using AdditionalDamageTarget = configuration::AdditionalDamageTarget;

    virtual ~IDamageRangeSource() = default;

    virtual float CriticalChance() const = 0;      // from 0 to 1
    virtual float CriticalMultiplier() const = 0;  // of the damage of a critical hit
    // The damage of one hit on somebody of these kinds; may differ each time.
    virtual int32_t GetFullDamage(AdditionalDamageTarget target) const = 0;
    // How the damage comes about, for the log.
    virtual std::string Log(AdditionalDamageTarget target) const = 0;
};

}  // namespace game
