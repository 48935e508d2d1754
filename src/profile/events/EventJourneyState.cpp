#include "profile/events/EventJourneyState.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace game {
namespace {

int32_t Seconds(int64_t count) {
    return static_cast<int32_t>(std::clamp<int64_t>(count, INT32_MIN, INT32_MAX));
}

// When the first opening that isn't over yet starts. Without a period there is only one.
int64_t StartOfOpening(const EventJourneyState::Row& row, int64_t now) {
    const int64_t period = row.TimestampStartOffset;
    const int64_t late = now - row.TimestampOrigin - row.DurationSec;
    if (late <= 0 || period <= 0) return row.TimestampOrigin;
    return row.TimestampOrigin + (late + period - 1) / period * period;
}

}  // namespace

EventJourneyState::EventJourneyState(const Row& row, const framework::ReadOnlyProperty<bool>& onlyOne)
    : _row(row),
      _attemptsLeft(row.FreeTry),
      _active(Derive([](bool unlocked, bool open, bool alone) { return unlocked && (open || alone); },
                     _unlocked, _open, onlyOne)) {}

int32_t EventJourneyState::MaximumAttempts() const {
    return engine::AddSaturated(_row.FreeTry, _handledBonusAttempts);
}

int32_t EventJourneyState::UnusedAttempts() const {
    return std::max(0, engine::SubtractSaturated(MaximumAttempts(), _periods.front().AttemptsUsed));
}

bool EventJourneyState::IsOpenAt(int64_t time) const {
    const int64_t start = StartOfOpening(_row, time);
    return time >= start && time < start + _row.DurationSec;
}

// An event opens the second after its start; at its very end nothing changes.
void EventJourneyState::Update(int64_t now) {
    const int64_t start = StartOfOpening(_row, now);
    const int64_t end = start + _row.DurationSec;
    if (now <= start) {
        _startsIn.Set(Seconds(start - now));
        Close(end - _row.TimestampStartOffset);
    } else if (now < end) {
        _endsIn.Set(Seconds(end - now));
        if (_open.Get() && _startedTimestamp == start) return;
        _startedTimestamp = start;
        _startsIn.Set(0);
        _open.Set(true);
        EnterPeriod(start);
    } else if (now > end) {
        Close(end);
    }
}

// Also when it was closed before: a whole opening may have gone by.
void EventJourneyState::Close(int64_t since) {
    if (_open.Get()) _endsIn.Set(_startsIn.Get());
    _open.Set(false);
    EnterPeriod(since);
}

void EventJourneyState::EnterPeriod(int64_t start) {
    constexpr std::size_t remembered = 16;  // one that is forgotten gives no more than a new one does
    if (_periods.front().Start == start) return;
    const auto played = std::ranges::find(_periods, start, &Period::Start);
    const Period entered = played != _periods.end() ? *played : Period{start};
    std::erase_if(_periods,
                  [start](auto& period) { return period.Start == start || period.AttemptsUsed < 1; });
    _periods.insert(_periods.begin(), entered);
    if (_periods.size() > remembered) _periods.resize(remembered);
    SetAttempts(UnusedAttempts());
}

void EventJourneyState::DecrementAttempt() {
    _periods.front().AttemptsUsed = engine::AddSaturated(_periods.front().AttemptsUsed, 1);
    SetAttempts(_attemptsLeft.Get() - 1);
}

void EventJourneyState::ResetAttempts() {
    _periods.front().AttemptsUsed = 0;
    _attemptsLeft.Set(MaximumAttempts());
}

void EventJourneyState::SetAttempts(int32_t attempts) {
    _attemptsLeft.Set(std::min(attempts, MaximumAttempts()));
}

// A bonus that goes and returns with its season doesn't bring again what was used of it.
void EventJourneyState::UpdateBonusAttempts(int32_t bonus) {
    const int32_t more = std::max(0, engine::SubtractSaturated(bonus, _handledBonusAttempts));
    _handledBonusAttempts = bonus;
    const int32_t left = _attemptsLeft.Get();
    SetAttempts(std::clamp(UnusedAttempts(), left, engine::AddSaturated(left, more)));
}

void EventJourneyState::Restore(const EventsSnapshot::Entry* saved) {
    _handledBonusAttempts = 0;
    _periods = {{_startedTimestamp}};
    ResetAttempts();
    if (!saved) return;
    // Attempts left over from an earlier opening are gone.
    if (saved->StartedTimestamp >= _startedTimestamp) {
        _handledBonusAttempts = saved->HandledBonusAttempts;
        SetAttempts(saved->AttemptsLeft);
        if (!_open.Get()) _startedTimestamp = saved->StartedTimestamp;
    }
    const int32_t left = _attemptsLeft.Get();
    _periods = saved->Periods;
    if (_periods.empty())  // an older file
        _periods.push_back({saved->StartedTimestamp, engine::SubtractSaturated(MaximumAttempts(), left)});
    if (_open.Get()) EnterPeriod(_startedTimestamp);
    SetAttempts(std::min(left, _attemptsLeft.Get()));
}

}  // namespace game
