#pragma once
#include "configuration/rules/Heroes.h"
#include "profile/expeditions/HeroExpeditionState.h"

namespace game {

// What comes in while the player does something else: heroes who were sent away, and a pot of coins that
// fills by the hour.
class IExpeditionsState {
public:
    using Tier = configuration::HeroesTable::HeroExpedition;

    virtual ~IExpeditionsState() = default;

    // One for each hero, in the order of the rules.
    virtual const std::vector<std::shared_ptr<HeroExpeditionState>>& Expeditions() const = 0;
    // What the hero can bring by now, by his level, in the order of the rules.
    virtual std::vector<const Tier*> TiersFor(IHeroState& hero) const = 0;
    // The one of these that a hero who came home now would bring. Before his first, that one. Null when the
    // rules have none.
    virtual const Tier* TierNow(IHeroState& hero) const = 0;

    virtual const framework::ReadOnlyProperty<int32_t>& CommonTotal() const = 0;  // coins in the pot
    virtual const framework::ReadOnlyProperty<int32_t>& CommonMax() const = 0;    // 0: there is no pot
    virtual const framework::ReadOnlyProperty<int32_t>& CommonHourReward() const = 0;
    virtual const framework::ReadOnlyProperty<bool>& CommonUnlocked() const = 0;  // can be emptied
};

}  // namespace game
