/*
 * Runs the timed events of the rules: which are unlocked, when they open and how many attempts and
 * ticket ads are left. The raid index unlocks events, the time moves their openings and the daily
 * ads on, and the battle pass bonus changes their attempts. Each event does its own counting,
 * while this class feeds it and keeps what they share, such as whether just one is unlocked.
 */
#include "profile/events/EventsState.h"

#include <algorithm>

#include "configuration/rules/LogicalConfiguration.h"
#include "engine/core/SecondsPerDay.h"
#include "framework/reactive/ReactiveExtensions.h"
#include "profile/ProfileServices.h"

namespace game {

// The events need _onlyOneUnlocked, and _notify needs both the events and _tabVisited, so the
// order in which the members are declared matters.
EventsState::EventsState(const ProfileServices& services,
                         const framework::ReadOnlyProperty<int32_t>& bonusAttempts,
                         const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex)
    : _services(services),
      _bonusAttempts(bonusAttempts),
      _events(MakeEvents()),
      _adsRemain(services.Rules.Constants.TicketsAdsTimes),
      _notify(Derive([](bool playable, bool visited) { return playable && !visited; }, AnyPlayable(),
                     _tabVisited)) {
    maximumAvailableRaidIndex.Subscribe(*this, [this](int32_t index) { Unlock(index); });
    services.Time.Subscribe(*this, [this](auto&) { Update(); });
    bonusAttempts.Subscribe(*this, [this](int32_t bonus) {
        for (const auto& event : _events) event->UpdateBonusAttempts(bonus);
    });
}

std::vector<std::shared_ptr<EventJourneyState>> EventsState::MakeEvents() const {
    std::vector<std::shared_ptr<EventJourneyState>> events;
    // The row has to be bound by reference, because the event keeps a reference to it. The rules
    // must therefore outlive the events.
    for (const auto& [name, row] : _services.Rules.EventsRework.EventsRework) {
        if (row.Enabled) events.push_back(std::make_shared<EventJourneyState>(row, _onlyOneUnlocked));
    }
    return events;
}

// Built once, which is enough because the list of events doesn't change after construction.
framework::ReadOnlyProperty<bool> EventsState::AnyPlayable() const {
    std::vector<framework::ReadOnlyProperty<bool>> playable;
    for (const auto& event : _events) {
        playable.push_back(Derive([](bool active, int32_t left) { return active && left > 0; },
                                  event->Active(), event->AttemptsLeft()));
    }
    return framework::ObservableAny(std::move(playable));
}

bool EventsState::AnyOpenAt(int64_t time) const {
    return std::ranges::any_of(_events, [&](const auto& event) {
        // Only the opening times are judged at the given time. Whether the event is unlocked, or
        // the only one, is taken as of now, and attempts don't count.
        return event->Unlocked().Get() && (_onlyOneUnlocked.Get() || event->IsOpenAt(time));
    });
}

void EventsState::Unlock(int32_t maximumAvailableRaidIndex) {
    // Between these steps a second event that was just unlocked would pass for active, as
    // _onlyOneUnlocked is still true.
    framework::Batch([&] {
        int unlocked = 0;
        for (const auto& event : _events) {
            // An event with 3 in its row needs a maximum index of at least 4.
            const bool open = event->Configuration().UnlockAfterRaidIndex < maximumAvailableRaidIndex;
            event->_unlocked.Set(open);
            unlocked += open;
        }
        _onlyOneUnlocked.Set(unlocked < 2);
    });
}

void EventsState::Update() {
    const int64_t day = _services.Today.Get().Date * engine::SecondsPerDay;
    if (day > _lastAdsSeen) _adsRemain.Set(_services.Rules.Constants.TicketsAdsTimes);
    // The day that a fast clock showed brings no ads a second time, but isn't waited for either.
    if (day > _lastAdsSeen || _services.Clock.IsSettled()) _lastAdsSeen = day;
    for (const auto& event : _events) event->Update(_services.Now());
}

void EventsState::DecrementAdAttempts() { _adsRemain.Set(std::max(0, _adsRemain.Get() - 1)); }

EventsSnapshot EventsState::Store() const {
    EventsSnapshot snapshot{{}, _adsRemain.Get(), _lastAdsSeen};
    for (const auto& event : _events) {
        snapshot.EventsProgress.push_back({event->Configuration().Name, event->AttemptsLeft().Get(),
                                           event->_handledBonusAttempts, event->_startedTimestamp,
                                           event->_periods});
    }
    _rowless.AddTo(snapshot.EventsProgress);
    return snapshot;
}

void EventsState::Restore(const EventsSnapshot* snapshot) {
    if (snapshot) {
        _adsRemain.Set(snapshot->AdsRemain);
        _lastAdsSeen = snapshot->LastAdsSeen;
    }
    for (const auto& event : _events) {
        const EventsSnapshot::Entry* saved = nullptr;
        if (snapshot) {
            const auto& all = snapshot->EventsProgress;
            const auto entry =
                std::ranges::find(all, event->Configuration().Name, &EventsSnapshot::Entry::Name);
            if (entry != all.end()) saved = &*entry;
        }
        event->Restore(saved);
        // Restore leaves the saved bonus, or 0, as handled, so only the difference is added. With
        // 3 free tries, a handled bonus of 2 and 4 used, 1 is left; a bonus of 3 makes it 2.
        event->UpdateBonusAttempts(_bonusAttempts.Get());
    }
    _rowless.Restore(snapshot ? snapshot->EventsProgress : std::vector<EventsSnapshot::Entry>(),
                     [this](const EventsSnapshot::Entry& entry) {
                         // True for names that Store writes from the events themselves.
                         return std::ranges::any_of(
                             _events, [&](auto& event) { return event->Configuration().Name == entry.Name; });
                     });
}

}  // namespace game
