#pragma once
#include "meta/AMetaController.h"
#include "meta/tavern/IWitchController.h"

namespace game {

class WitchController final : public AMetaController, public IWitchController {
public:
    explicit WitchController(MetaContext& meta) : AMetaController(meta) {}

    Result<Awards> CraftPotion(const WitchRecipeState& recipe) override;
    Result<configuration::PlayerAbilityId> DrinkPotion(const PotionPocket& potion) override;
};

}  // namespace game
