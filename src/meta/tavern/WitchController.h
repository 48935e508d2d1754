#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "meta/AMetaController.h"
#include "meta/Result.h"
#include "profile/items/Pocket.h"

namespace game {

class WitchRecipeState;

class WitchController final : public AMetaController {
public:
    explicit WitchController(MetaContext& meta) : AMetaController(meta) {}

    // The points of the league stand at the end.
    Result<Awards> CraftPotion(const WitchRecipeState& recipe);
    // What is new on their list is new no more.
    void LookAtRecipes();
    // The ability that the run gains.
    Result<configuration::PlayerAbilityId> DrinkPotion(const PotionPocket& potion);
};

}  // namespace game
