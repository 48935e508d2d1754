/*
 * Works out how a chest can be opened next and what it costs, from keys, the wait for a free
 * opening, ads and the battle pass. The stored values are plain properties, and the rest is
 * derived from them and the clock, so changing one is enough to update the opening mode. Only the
 * stored values are saved.
 */
#include "profile/chests/ChestEntryState.h"

#include <algorithm>

#include "engine/core/Numbers.h"

namespace game {
namespace {

ChestOpeningMode ModeFor(bool free, int32_t keys, bool repeat, bool adsAvailable, bool skipAds) {
    // The order decides what is spent. With 2 keys and a free opening ready, ads that can be
    // skipped make it free and save the key; otherwise the key goes before the film.
    if (free && skipAds) return ChestOpeningMode::Free;
    if (keys > 0) return ChestOpeningMode::Key;
    if (free && adsAvailable) return ChestOpeningMode::Free;
    return repeat ? ChestOpeningMode::HardCurrencyRepeatable : ChestOpeningMode::HardCurrency;
}

}  // namespace

ChestEntryState::ChestEntryState(const Terms& terms, const Time& time, const Flag& adsAvailable,
                                 const Flag& battlePassSkipAds)
    : _terms(terms),
      _time(time),
      _lastFreeOpening(time.Get().Timestamp()),
      _cost(Derive([terms](bool repeat) { return repeat ? terms.RepeatCost : terms.Cost; }, _repeat)),
      _secondsLeftToFree(Derive(
          [wait = terms.FreeInterval](const TimeInfo& now, int64_t last, bool opened) {
              // Last opened at 1000 with a wait of 600, the chest has 300 seconds left at 1300 and
              // 0 from 1600 on. Once the free opening is used, the huge number keeps it from
              // becoming free.
              return opened ? int64_t{INT32_MAX} : std::max<int64_t>(0, last + wait - now.Timestamp());
          },
          time, _lastFreeOpening, _freeOpened)),
      _free(Derive([](int64_t seconds) { return seconds < 1; }, _secondsLeftToFree)),
      _freeAvailable(Derive([](bool opened) { return !opened; }, _freeOpened)),
      _openingMode(Derive(
          [byFilm = terms.FreeByFilm](bool free, int32_t keys, bool repeat, bool adsAvailable, bool skipAds) {
              // A chest that needs no film is treated as if ads were available.
              return ModeFor(free, keys, repeat, adsAvailable || !byFilm, skipAds);
          },
          _free, _keys, _repeat, adsAvailable, battlePassSkipAds)) {}

void ChestEntryState::ResetLastFreeOpening() {
    _lastFreeOpening.Set(_time.Get().Timestamp());
    _freeOpened.Set(true);
}

void ChestEntryState::FollowClock(const ClockHistory& clock) {
    int64_t last = _lastFreeOpening.Get();
    // Mended in a copy and then set, so that the derived wait follows.
    clock.Mend(last);
    _lastFreeOpening.Set(last);
}

void ChestEntryState::AddKeys(int32_t count) { _keys.Set(engine::AddSaturated(_keys.Get(), count)); }

bool ChestEntryState::TakeKey() {
    if (_keys.Get() < 1) return false;
    _keys.Set(_keys.Get() - 1);
    return true;
}

// Returns the count before this try, so the first gives 0.
int32_t ChestEntryState::AddTry() {
    const int32_t before = _tries.Get();
    _tries.Set(engine::AddSaturated(before, 1));
    return before;
}

ChestEntrySnapshot ChestEntryState::Store() const {
    return {_keys.Get(), _lastFreeOpening.Get(), _tries.Get(), _freeOpened.Get()};
}

void ChestEntryState::Restore(const std::optional<ChestEntrySnapshot>& snapshot) {
    // Without a snapshot the wait starts now.
    const auto entry = snapshot.value_or(ChestEntrySnapshot{.LastFreeOpening = _time.Get().Timestamp()});
    _keys.Set(entry.Keys);
    _lastFreeOpening.Set(entry.LastFreeOpening);
    _tries.Set(entry.Tries);
    _freeOpened.Set(entry.FreeOpened);
}

}  // namespace game
