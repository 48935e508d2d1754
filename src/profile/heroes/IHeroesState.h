#pragma once
#include <memory>

#include "profile/heroes/HeroState.h"

namespace game {

// All heroes of the game, and the one who goes on journeys.
class IHeroesState {
public:
    virtual ~IHeroesState() = default;

    // Null only when the rules have no heroes.
    virtual const framework::ReadOnlyProperty<std::shared_ptr<IHeroState>>& SelectedHero() const = 0;
    // In the order of the rules.
    virtual const std::vector<std::shared_ptr<IHeroState>>& Heroes() const = 0;
};

}  // namespace game
