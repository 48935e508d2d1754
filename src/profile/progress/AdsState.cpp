/*
 * Keeps the moments at which ads were watched and derives what is left by counting those inside
 * the current ad day. Each time update passes through FollowDay, which does work only once the day
 * is left. The number left for soft is pushed into a property by Update, while the other two are
 * counted on every call.
 */
#include "profile/progress/AdsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/LocalCalendar.h"
#include "engine/core/SecondsPerDay.h"
#include "profile/ProfileServices.h"

namespace game {

AdsState::AdsState(const ProfileServices& services) : _services(services) {
    // Also told when the player went to another zone.
    services.Today.SubscribeChanges(*this, [this](auto&) {
        // The stored day is cleared so that FollowDay doesn't return early on bounds computed for
        // the old zone.
        _day = {};
        FollowDay(_services.Now());
    });
    services.Time.Subscribe(*this, [this](const TimeInfo& time) { FollowDay(time.Timestamp()); });
}

void AdsState::FollowDay(int64_t now) {
    if (_day.Contains(now)) return;
    const auto startOf = [this, second = _services.Rules.Constants.AdsHourOfDayReset * 3600](int64_t date) {
        return _services.Calendar.TimeOf(date, second);
    };
    int64_t date = _services.Today.Get().Date;
    // Before the reset hour the previous ad day still runs: with a reset at 5, 03:00 on date 100
    // belongs to day 99.
    if (now < startOf(date)) --date;
    _day = {date, startOf(date), startOf(date + 1)};
    for (Moments* watched :
         {&_watched.EnergyPacks, &_watched.WatchedAdsForRevive, &_watched.WatchAdsForSoft}) {
        // The clock may be set back to the last days.
        constexpr int64_t remembered = 7 * engine::SecondsPerDay;
        std::erase_if(*watched, [this](int64_t moment) { return moment < _day.Start - remembered; });
    }
    Update();
}

int32_t AdsState::AvailableAdEnergyPacks() const {
    return Left(_services.Rules.Constants.AdsEnergyPacksPerDay, _watched.EnergyPacks);
}

int32_t AdsState::AvailableAdsForRevive() const {
    return Left(_services.Rules.Constants.AdsRevivesPerDay, _watched.WatchedAdsForRevive);
}

int32_t AdsState::Left(int32_t perDay, const Moments& watched) const {
    // Moments of a day to come were kept while the clock was ahead. They count when it comes.
    const auto today =
        std::ranges::count_if(watched, [this](int64_t moment) { return _day.Contains(moment); });
    // Stays at zero if more were watched than the rules allow: 3 allowed and 5 watched gives 0,
    // not -2.
    return std::max(0, perDay - static_cast<int32_t>(today));
}

void AdsState::Commit(Moments& watched) {
    watched.push_back(_services.Time.Get().Timestamp());
    Update();
}

// Drops the entries added last and stops early when the list runs out.
void AdsState::ReturnAdsForRevive(int32_t count) {
    Moments& watched = _watched.WatchedAdsForRevive;
    while (count-- > 0 && !watched.empty()) watched.pop_back();
}

void AdsState::Update() {
    _availableForSoft.Set(Left(_services.Rules.Constants.AdsSoftPerDay, _watched.WatchAdsForSoft));
}

void AdsState::Restore(const AdsSnapshot* snapshot) {
    if (!snapshot) return;
    _watched = *snapshot;
    // Without this FollowDay could return early, leaving the soft property at its value from
    // before the restore.
    _day = {};
    FollowDay(_services.Now());
}

}  // namespace game
