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

// An event opens the second after its start; at its very end nothing changes.
void EventJourneyState::Update(int64_t now) {
    const int64_t start = StartOfOpening(_row, now);
    const int64_t end = start + _row.DurationSec;
    if (now <= start) {
        _startsIn.Set(Seconds(start - now));
        Close();
    } else if (now < end) {
        _endsIn.Set(Seconds(end - now));
        if (_open.Get() && _startedTimestamp == start) return;
        _startedTimestamp = start;
        _startsIn.Set(0);
        _open.Set(true);
        ResetAttempts();
    } else if (now > end) {
        Close();
    }
}

void EventJourneyState::Close() {
    if (!_open.Get()) return;
    _endsIn.Set(_startsIn.Get());
    _open.Set(false);
    ResetAttempts();
}

void EventJourneyState::SetAttempts(int32_t attempts) {
    _attemptsLeft.Set(std::min(attempts, MaximumAttempts()));
}

void EventJourneyState::UpdateBonusAttempts(int32_t bonus) {
    const int32_t more = std::max(0, engine::SubtractSaturated(bonus, _handledBonusAttempts));
    _handledBonusAttempts = bonus;
    SetAttempts(engine::AddSaturated(_attemptsLeft.Get(), more));
}

}  // namespace game
