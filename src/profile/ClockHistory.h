#pragma once
#include "framework/lifetime/Event.h"
#include "framework/reactive/ReactiveProperty.h"
#include "profile/IPersistentState.h"
#include "profile/TimeInfo.h"
#include "profile/snapshots/ClockSnapshot.h"

namespace game {

// Players set their clocks, and clocks go wrong. This remembers how the clock has run, for all that depends
// on it: nothing is paid for the same time twice, and nobody waits for a moment that a wrong clock noted.
//
// Must be made before the parts of the profile, so that it hears of each second before they do.
class ClockHistory final : public IPersistentState<ClockSnapshot> {
public:
    explicit ClockHistory(const framework::ReadOnlyProperty<TimeInfo>& time);
    ClockHistory(const ClockHistory&) = delete;
    ClockHistory& operator=(const ClockHistory&) = delete;

    // Whatever gathers with time moves its beginning by so many seconds: back with the clock, or past time
    // that was paid before the clock was set back.
    framework::Event<int64_t> Moved;

    // A noted moment that lies in the future: the clock ran ahead then, or it is behind now. The player may
    // still put it right. After ten minutes of play the note was wrong, and becomes the moment at which the
    // clock was set back. True then.
    bool Mend(int64_t& noted) const;
    bool Mend(framework::ReactiveProperty<int64_t>& noted) const;
    bool IsSettled() const;

    ClockSnapshot Store() const override { return _saved; }
    void Restore(const ClockSnapshot* snapshot) override;

private:
    void Follow(int64_t now);
    int64_t Withhold(int64_t from, int64_t to);

    ClockSnapshot _saved;
    bool _restored = false;
    framework::Subscription _following;
};

}  // namespace game
