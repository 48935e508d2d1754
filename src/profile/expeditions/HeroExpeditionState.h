#pragma once
#include <memory>
#include <vector>

#include "profile/Enumerations.h"
#include "profile/heroes/HeroState.h"
#include "profile/snapshots/ExpeditionSnapshot.h"

namespace game {

// One hero's expedition. Only the expeditions state changes it.
class HeroExpeditionState {
public:
    // `lowestLevel`: from which the hero can go.
    HeroExpeditionState(std::shared_ptr<IHeroState> hero, int32_t lowestLevel)
        : _hero(std::move(hero)), _lowestLevel(lowestLevel) {}
    HeroExpeditionState(const HeroExpeditionState&) = delete;
    HeroExpeditionState& operator=(const HeroExpeditionState&) = delete;

    IHeroState& Hero() const { return *_hero; }
    const framework::ReadOnlyProperty<ExpeditionStatus>& Status() const { return _status; }
    // Seconds away so far, up to the hero's ExpeditionTime.
    const framework::ReadOnlyProperty<int64_t>& CurrentDuration() const { return _currentDuration; }

private:
    friend class ExpeditionsState;

    void Update(int64_t now);
    void Restore(const ExpeditionSnapshot::Entry& saved);

    std::shared_ptr<IHeroState> _hero;
    int32_t _lowestLevel;
    framework::ReactiveProperty<ExpeditionStatus> _status;
    framework::ReactiveProperty<int64_t> _currentDuration;
    std::optional<ExpeditionProgressSnapshot> _progress;  // while the hero is away
};

}  // namespace game
