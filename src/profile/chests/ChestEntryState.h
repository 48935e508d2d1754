#pragma once
#include "framework/reactive/ReactiveProperty.h"
#include "profile/ClockHistory.h"
#include "profile/Enumerations.h"
#include "profile/TimeInfo.h"
#include "profile/snapshots/ChestsSnapshot.h"

namespace game {

// One kind of chest: what its next opening costs. Each kind can be opened for free once in a player's life,
// some time after the profile was made. Only the controllers of the meta game change it.
class ChestEntryState {
public:
    using Flag = framework::ReadOnlyProperty<bool>;
    using Time = framework::ReadOnlyProperty<TimeInfo>;

    struct Terms {
        int32_t FreeInterval;  // seconds
        int32_t Cost;          // gems
        int32_t RepeatCost;
        bool FreeByFilm;
    };

    ChestEntryState(const Terms& terms, const Time& time, const Flag& adsAvailable,
                    const Flag& battlePassSkipAds);
    ChestEntryState(const ChestEntryState&) = delete;
    ChestEntryState& operator=(const ChestEntryState&) = delete;

    const framework::ReadOnlyProperty<int32_t>& Keys() const { return _keys; }
    const framework::ReadOnlyProperty<int32_t>& Tries() const { return _tries; }  // openings so far
    const framework::ReadOnlyProperty<int32_t>& Cost() const { return _cost; }    // gems, now
    int32_t FullCost() const { return _terms.Cost; }
    // The free opening costs a film, unless the battle pass skips them.
    bool FreeByFilm() const { return _terms.FreeByFilm; }
    // INT32_MAX once the free opening was used.
    const framework::ReadOnlyProperty<int64_t>& SecondsLeftToFree() const { return _secondsLeftToFree; }
    const Flag& Free() const { return _free; }
    const Flag& FreeAvailable() const { return _freeAvailable; }  // not used yet
    const framework::ReadOnlyProperty<ChestOpeningMode>& OpeningMode() const { return _openingMode; }

    // The free opening has been used.
    void ResetLastFreeOpening();
    // While it lasts an opening costs less.
    void SetRepeatMode(bool repeat) { _repeat.Set(repeat); }
    void AddKeys(int32_t count);
    // False when there is none.
    bool TakeKey();
    // Counts an opening and returns how many there were before.
    int32_t AddTry();

    // Every second.
    void FollowClock(const ClockHistory& clock);

    ChestEntrySnapshot Store() const;
    void Restore(const std::optional<ChestEntrySnapshot>& snapshot);

private:
    Terms _terms;
    Time _time;
    framework::ReactiveProperty<int32_t> _keys;
    framework::ReactiveProperty<int32_t> _tries;
    framework::ReactiveProperty<int64_t> _lastFreeOpening;
    framework::ReactiveProperty<bool> _freeOpened;
    framework::ReactiveProperty<bool> _repeat;
    framework::ReadOnlyProperty<int32_t> _cost;
    framework::ReadOnlyProperty<int64_t> _secondsLeftToFree;
    Flag _free;
    Flag _freeAvailable;
    framework::ReadOnlyProperty<ChestOpeningMode> _openingMode;
};

}  // namespace game
