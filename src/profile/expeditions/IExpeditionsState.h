#pragma once
#include "profile/expeditions/HeroExpeditionState.h"

namespace game {

// What comes in while the player does something else: heroes who were sent away, and a pot of coins that
// fills by the hour.
class IExpeditionsState {
public:
    virtual ~IExpeditionsState() = default;

    // One for each hero, in the order of the rules.
    virtual const std::vector<std::shared_ptr<HeroExpeditionState>>& Expeditions() const = 0;

    virtual const framework::ReadOnlyProperty<int32_t>& CommonTotal() const = 0;  // coins in the pot
    virtual const framework::ReadOnlyProperty<int32_t>& CommonMax() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& CommonUnlocked() const = 0;  // can be emptied
};

}  // namespace game
