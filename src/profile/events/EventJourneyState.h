#pragma once
#include <vector>

#include "configuration/rules/EventsRework.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/snapshots/EventsSnapshot.h"

namespace game {

// One timed event. It is open again and again, each time with new free attempts; an opening that
// the clock brings back keeps those that were used. Only the events state changes it.
class EventJourneyState {
public:
    using Row = configuration::EventsReworkTable::EventsRework;

    // While `onlyOne` event is unlocked, it is open all the time.
    EventJourneyState(const Row& row, const framework::ReadOnlyProperty<bool>& onlyOne);
    EventJourneyState(const EventJourneyState&) = delete;
    EventJourneyState& operator=(const EventJourneyState&) = delete;

    const Row& Configuration() const { return _row; }

    const framework::ReadOnlyProperty<int32_t>& AttemptsLeft() const { return _attemptsLeft; }
    const framework::ReadOnlyProperty<bool>& Active() const { return _active; }  // can be played
    const framework::ReadOnlyProperty<bool>& Unlocked() const { return _unlocked; }
    // Seconds to the next opening, and to the end of the present one.
    const framework::ReadOnlyProperty<int32_t>& StartsIn() const { return _startsIn; }
    const framework::ReadOnlyProperty<int32_t>& EndsIn() const { return _endsIn; }

private:
    friend class EventsState;

    using Period = EventsSnapshot::Period;

    int32_t MaximumAttempts() const;
    int32_t UnusedAttempts() const;
    bool IsOpenAt(int64_t time) const;  // by its own times
    void Update(int64_t now);
    void Close(int64_t since);
    void EnterPeriod(int64_t start);
    void DecrementAttempt();
    void ResetAttempts();
    void SetAttempts(int32_t attempts);
    void UpdateBonusAttempts(int32_t bonus);
    void Restore(const EventsSnapshot::Entry* saved);

    const Row& _row;
    framework::ReactiveProperty<int32_t> _attemptsLeft;
    framework::ReactiveProperty<bool> _open;  // by its own times
    framework::ReactiveProperty<bool> _unlocked;
    framework::ReactiveProperty<int32_t> _startsIn;
    framework::ReactiveProperty<int32_t> _endsIn;
    framework::ReadOnlyProperty<bool> _active;
    int64_t _startedTimestamp = 0;  // of the opening that the attempts belong to
    int32_t _handledBonusAttempts = 0;
    std::vector<Period> _periods{Period()};  // the present one first; never empty
};

}  // namespace game
