#pragma once
#include "framework/reactive/ReactiveProperty.h"
#include "profile/LocalDay.h"
#include "profile/TimeInfo.h"

namespace engine {
class IClock;
class KeyValueStore;
class LocalCalendar;
}  // namespace engine

namespace game {

// The clock that every rule between runs goes by: the device's time in whole seconds, and an offset for
// testing that outlives the program. It runs on while the game is paused, and it goes back when the player
// sets the device back. The meta context owns it; what it is made from must outlive it.
class GameClock {
public:
    GameClock(const engine::IClock& device, const engine::LocalCalendar& calendar,
              engine::KeyValueStore& memory);
    GameClock(const GameClock&) = delete;
    GameClock& operator=(const GameClock&) = delete;

    // Told at most once a second.
    const framework::ReadOnlyProperty<TimeInfo>& Time() const { return _time; }
    // Up to date whenever Time is told. Rules that change with the date follow it, because asking the
    // calendar every second is slow.
    const framework::ReadOnlyProperty<LocalDay>& Today() const { return _today; }

    // Every frame.
    void Update();
    void AddOffset(int64_t seconds);
    // Tells the present second once more, to those who have missed it.
    void Tell() { _time.Publish(); }

private:
    int64_t StoredOffset() const;

    const engine::IClock& _device;
    engine::KeyValueStore& _memory;
    framework::ReactiveProperty<TimeInfo> _time;
    framework::ReadOnlyProperty<LocalDay> _today;
};

}  // namespace game
