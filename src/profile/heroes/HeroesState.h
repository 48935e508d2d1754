#pragma once
#include <memory>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/heroes/HeroState.h"
#include "profile/snapshots/HeroesSnapshot.h"

namespace game {

// All heroes of the game, and the one who goes on journeys.
class HeroesState final : public framework::ADisposable, public IPersistentState<HeroesSnapshot> {
public:
    explicit HeroesState(const configuration::LogicalConfiguration& rules);

    // Null only when the rules have no heroes.
    const framework::ReadOnlyProperty<std::shared_ptr<IHeroState>>& SelectedHero() const {
        return _selectedHero;
    }
    // In the order of the rules.
    const std::vector<std::shared_ptr<IHeroState>>& Heroes() const { return _shown; }
    // Whether the player owns the hero is the caller's business.
    void SelectHero(IHeroState& hero);

    // The same hero, to be changed. Null for a name that the rules don't have; letter case doesn't matter.
    HeroState* Find(std::string_view name) const;
    // The highest level is the caller's business.
    void IncreaseHeroLevel(IHeroState& hero);

    HeroesSnapshot Store() const override;
    void Restore(const HeroesSnapshot* snapshot) override;

private:
    std::vector<std::shared_ptr<HeroState>> _heroes;
    Rowless<HeroesSnapshot::Entry> _rowless;
    std::vector<std::shared_ptr<IHeroState>> _shown;
    framework::ReactiveProperty<std::shared_ptr<IHeroState>> _selectedHero;
};

}  // namespace game
