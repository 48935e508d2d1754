#pragma once
#include <memory>
#include <vector>

#include "profile/tavern/WitchRecipeState.h"

namespace game {

// The witch of the tavern brews potions from hides.
class IWitchState {
public:
    virtual ~IWitchState() = default;

    virtual const framework::ReadOnlyProperty<bool>& Available() const = 0;
    // In the order of the rules.
    virtual const std::vector<std::shared_ptr<const WitchRecipeState>>& Recipes() const = 0;
    virtual const framework::ReadOnlyProperty<int32_t>& RecipesAvailableForCraft() const = 0;
};

}  // namespace game
