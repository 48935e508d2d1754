#pragma once
#include "meta/AMetaController.h"
#include "meta/journey/IIRaidAbilityModController.h"

namespace game {

class RaidAbilityModController final : public AMetaController, public IIRaidAbilityModController {
public:
    explicit RaidAbilityModController(MetaContext& meta) : AMetaController(meta) {}

    void OnRaidEnded(int32_t raidIndex, bool completed) override;
    int32_t GetModifier(int32_t raidIndex, configuration::GameDifficulty difficulty) const override;
};

}  // namespace game
