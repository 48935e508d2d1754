#include "profile/ClockHistory.h"

#include <algorithm>
#include <utility>

#include "engine/core/SecondsPerDay.h"

namespace game {
namespace {

constexpr int64_t ShortStep = 600;  // longer ones are no play
constexpr int64_t Patience = 600;

}  // namespace

ClockHistory::ClockHistory(const framework::ReadOnlyProperty<TimeInfo>& time)
    : _following(time.SubscribeChanges([this](const TimeInfo& now) { Follow(now.Timestamp()); })) {}

void ClockHistory::Follow(int64_t now) {
    if (!_restored) return;
    const int64_t seen = std::exchange(_saved.Seen, now), step = now - seen;
    if (seen == 0 || step < 0) {
        _saved.Since = now;
        _saved.PlayedSince = 0;
        if (seen == 0) return;
        _saved.PaidUntil = std::max(_saved.PaidUntil, seen);
        Moved.Raise(step);
    } else if (step <= ShortStep) {
        _saved.PlayedSince = std::min(_saved.PlayedSince + step, Patience);
    } else if (const int64_t withheld = Withhold(seen, now); withheld > 0) {
        Moved.Raise(withheld);
    }
}

// Only time in which the player was away: what passes while he plays counts. Once he has gone without a day's
// worth, he has paid back what the clock gave him, however far ahead it was.
int64_t ClockHistory::Withhold(int64_t from, int64_t to) {
    const int64_t withheld = std::min(to, _saved.PaidUntil) - from;
    if (withheld <= 0) return 0;
    _saved.Withheld += withheld;
    if (_saved.Withheld >= engine::SecondsPerDay || to >= _saved.PaidUntil)
        _saved.Withheld = _saved.PaidUntil = 0;
    return withheld;
}

bool ClockHistory::IsSettled() const { return _saved.PlayedSince >= Patience; }

bool ClockHistory::Mend(int64_t& noted) const {
    if (noted <= _saved.Seen || !IsSettled()) return false;
    noted = std::clamp<int64_t>(_saved.Since, 1, _saved.Seen);
    return true;
}

bool ClockHistory::Mend(framework::ReactiveProperty<int64_t>& noted) const {
    int64_t moment = noted.Get();
    if (!Mend(moment)) return false;
    noted.Set(moment);
    return true;
}

void ClockHistory::Restore(const ClockSnapshot* snapshot) {
    _saved = snapshot ? *snapshot : ClockSnapshot();
    // Whatever the file holds, sums stay sums.
    for (int64_t* seconds :
         {&_saved.Seen, &_saved.Since, &_saved.PlayedSince, &_saved.PaidUntil, &_saved.Withheld})
        *seconds = std::clamp<int64_t>(*seconds, 0, INT64_MAX / 8);
    _restored = true;
}

}  // namespace game
