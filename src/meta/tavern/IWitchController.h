#pragma once
#include "configuration/rules/PlayerAbilityId.h"
#include "meta/Result.h"
#include "profile/items/Pocket.h"

namespace game {

class WitchRecipeState;

class IWitchController {
public:
    virtual ~IWitchController() = default;

    // The points of the league stand at the end.
    virtual Result<Awards> CraftPotion(const WitchRecipeState& recipe) = 0;
    // The ability that the run gains.
    virtual Result<configuration::PlayerAbilityId> DrinkPotion(const PotionPocket& potion) = 0;
};

}  // namespace game
