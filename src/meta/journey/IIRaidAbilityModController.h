#pragma once
#include "configuration/rules/GameDifficulty.h"

namespace game {

// Helps players who keep failing a chapter: better abilities come more often.
class IIRaidAbilityModController {
public:
    virtual ~IIRaidAbilityModController() = default;

    virtual void OnRaidEnded(int32_t raidIndex, bool completed) = 0;
    // By how many percent: the abilityWeightModifier of IAbilitiesService.
    virtual int32_t GetModifier(int32_t raidIndex, configuration::GameDifficulty difficulty) const = 0;
};

}  // namespace game
