#include "meta/GameClock.h"

#include <cstdlib>

#include "engine/core/IClock.h"
#include "engine/core/LocalCalendar.h"
#include "engine/core/Numbers.h"
#include "engine/storage/KeyValueStore.h"

namespace game {
namespace {

constexpr const char* OffsetKey = "TimeStampOffset";

// Asks the calendar when the day is over, and once a minute because travellers change their zone.
class DayFinder {
public:
    explicit DayFinder(const engine::LocalCalendar& calendar) : _calendar(calendar) {}

    LocalDay operator()(const TimeInfo& time) {
        const int64_t now = time.Timestamp();
        if (!_day.Contains(now) || std::llabs(now - _asked) >= 60) {
            const int64_t date = _calendar.DateOf(now);
            _day = {date, _calendar.TimeOf(date), _calendar.TimeOf(date + 1)};
            _asked = now;
        }
        return _day;
    }

private:
    const engine::LocalCalendar& _calendar;
    LocalDay _day;
    int64_t _asked = 0;
};

}  // namespace

GameClock::GameClock(const engine::IClock& device, const engine::LocalCalendar& calendar,
                     engine::KeyValueStore& memory)
    : _device(device),
      _memory(memory),
      _time(TimeInfo(device.UnixTime(), StoredOffset(), calendar.UtcOffset(device.UnixTime()))),
      _today(Derive(DayFinder(calendar), _time)) {}

void GameClock::Update() {
    const TimeInfo& time = _time.Get();
    _time.Set(TimeInfo(_device.UnixTime(), time.TimestampOffset(), time.TimezoneOffset()));
}

void GameClock::AddOffset(int64_t seconds) {
    const TimeInfo& time = _time.Get();
    const int64_t offset = engine::AddSaturated(time.TimestampOffset(), seconds);
    _memory.SetText(OffsetKey, engine::FormatNumber(offset));
    _time.Set(TimeInfo(_device.UnixTime(), offset, time.TimezoneOffset()));
}

int64_t GameClock::StoredOffset() const {
    return engine::ParseNumber<int64_t>(_memory.GetText(OffsetKey)).value_or(0);
}

}  // namespace game
