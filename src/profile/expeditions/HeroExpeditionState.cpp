/*
 * Moves one hero's expedition along: Update follows the clock and the hero's level and ownership,
 * Restore puts back what was saved.
 */
#include "profile/expeditions/HeroExpeditionState.h"

#include <algorithm>

namespace game {

void HeroExpeditionState::Update(int64_t now) {
    if (_status.Get() < ExpeditionStatus::Ready) {
        _status.Set(!_hero->Owned().Get()                 ? ExpeditionStatus::NeedBuyHero
                    : _hero->Level().Get() < _lowestLevel ? ExpeditionStatus::UnavailableByLevel
                                                          : ExpeditionStatus::Ready);
    } else if (_status.Get() == ExpeditionStatus::InProgress && _progress) {
        auto& away = *_progress;
        const int64_t needed = _hero->Configuration().ExpeditionTime;
        // A clock set back before the start pulls the start with it, so the time away doesn't go
        // below zero. With an ExpeditionTime of 3600, a start of 1000 and now 5000, the 4000
        // seconds are cut to 3600 and the hero is finished.
        away.StartTimestamp = std::min(away.StartTimestamp, now);
        away.Duration = std::min(now - away.StartTimestamp, needed);
        _currentDuration.Set(away.Duration);
        if (away.Duration >= needed) _status.Set(ExpeditionStatus::Finished);
    }
}

void HeroExpeditionState::Restore(const ExpeditionSnapshot::Entry& saved) {
    // Of several saved entries, the one with the lowest HeroLevel counts.
    const auto away = std::ranges::min_element(saved.Progess, {}, &ExpeditionProgressSnapshot::HeroLevel);
    if (away != saved.Progess.end()) {
        _progress = *away;
        _currentDuration.Set(away->Duration);
    }
    // Update can't finish an expedition without progress, so such a status isn't taken over.
    _status.Set(saved.Status == ExpeditionStatus::InProgress && !_progress ? ExpeditionStatus::NeedInit
                                                                           : saved.Status);
}

}  // namespace game
