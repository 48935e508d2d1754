#pragma once
#include <memory>
#include <vector>

#include "framework/lifetime/ADisposable.h"
#include "profile/IPersistentState.h"
#include "profile/Rowless.h"
#include "profile/events/EventJourneyState.h"
#include "profile/snapshots/EventsSnapshot.h"

namespace game {

struct ProfileServices;

// The timed events of the game.
class EventsState final : public framework::ADisposable, public IPersistentState<EventsSnapshot> {
public:
    EventsState(const ProfileServices& services, const framework::ReadOnlyProperty<int32_t>& bonusAttempts,
                const framework::ReadOnlyProperty<int32_t>& maximumAvailableRaidIndex);

    // In the order of the rules.
    const std::vector<std::shared_ptr<EventJourneyState>>& Events() const { return _events; }
    // Ads that can still be watched for tickets today.
    const framework::ReadOnlyProperty<int32_t>& AdsRemain() const { return _adsRemain; }
    // Whether one that the player has unlocked can be played then.
    bool AnyOpenAt(int64_t time) const;
    // Something can be played, and the player hasn't looked since the program started.
    const framework::ReadOnlyProperty<bool>& NotifyEventsAvailable() const { return _notify; }

    // Whether there are attempts left, and what new ones cost, is the caller's business.
    void DecrementAttempt(EventJourneyState& event) { event.DecrementAttempt(); }
    void ResetAttempts(EventJourneyState& event) { event.ResetAttempts(); }

    void DecrementAdAttempts();
    void OnEventsTabOpened() { _tabVisited.Set(true); }

    EventsSnapshot Store() const override;
    void Restore(const EventsSnapshot* snapshot) override;

private:
    std::vector<std::shared_ptr<EventJourneyState>> MakeEvents() const;
    framework::ReadOnlyProperty<bool> AnyPlayable() const;
    void Unlock(int32_t maximumAvailableRaidIndex);
    void Update();

    const ProfileServices& _services;
    framework::ReadOnlyProperty<int32_t> _bonusAttempts;
    framework::ReactiveProperty<bool> _onlyOneUnlocked{true};
    std::vector<std::shared_ptr<EventJourneyState>> _events;
    Rowless<EventsSnapshot::Entry> _rowless;
    framework::ReactiveProperty<int32_t> _adsRemain;
    int64_t _lastAdsSeen = 0;  // the day for which the ads were counted
    framework::ReactiveProperty<bool> _tabVisited;
    framework::ReadOnlyProperty<bool> _notify;
};

}  // namespace game
