#pragma once
#include "configuration/rules/GameDifficulty.h"
#include "meta/AMetaController.h"

namespace game {

// Helps players who keep failing a chapter: better abilities come more often.
class RaidAbilityModController final : public AMetaController {
public:
    explicit RaidAbilityModController(MetaContext& meta) : AMetaController(meta) {}

    void OnRaidEnded(int32_t raidIndex, bool completed);
    // By how many percent: the abilityWeightModifier of AbilitiesService.
    int32_t GetModifier(int32_t raidIndex, configuration::GameDifficulty difficulty) const;
};

}  // namespace game
