#pragma once
#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/rules/Pets.h"

namespace game {

// What an equipped pet brings to a run.
class IPetComputeState {
public:
    virtual ~IPetComputeState() = default;

    virtual int32_t Damage() const = 0;
    virtual float DamageModifier() const = 0;
    virtual const PlayerAbilitiesComp& Abilities() const = 0;  // the hero's and its own
    virtual const configuration::PetsTable::Pet& Configuration() const = 0;
};

}  // namespace game
