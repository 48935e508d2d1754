/*
 * Checks the clock that the game lives by: device time plus a stored offset, and the local day
 * that a calendar makes of it. The tests move a manual device clock and call Update, after which
 * subscribers hear of the new time. The key-value store in a temporary folder carries the offset
 * from one clock to the next.
 */
#include <gmock/gmock.h>

#include "engine/core/IClock.h"
#include "engine/core/LocalCalendar.h"
#include "engine/storage/KeyValueStore.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/GameClock.h"

namespace game {
namespace {

using testing::ElementsAre;

constexpr int64_t Start = 1767607200;  // 2026-01-05, 11:00 in Berlin

class GameClockTest : public testing::Test {
protected:
    engine::TemporaryFolder _folder;
    // Uses the path of _folder, which must therefore be declared before it.
    engine::KeyValueStore _memory{_folder.Path() / "memory"};
    engine::ManualClock _device{Start};
    engine::LocalCalendar _calendar{"Europe/Berlin"};
};

TEST_F(GameClockTest, TellsEachSecondOnce) {
    GameClock clock(_device, _calendar, _memory);
    std::vector<int64_t> told;
    const auto listening =
        clock.Time().Subscribe([&](const TimeInfo& now) { told.push_back(now.Timestamp() - Start); });
    // 90 frames of 1/60 are one and a half seconds, so the listener hears 0 on subscribing, 1
    // after a second, and nothing for the half.
    for (int frame = 0; frame < 90; ++frame) {
        _device.Advance(1.0 / 60);
        clock.Update();
    }
    _device.SetUnixTime(Start - 100);
    clock.Update();
    EXPECT_THAT(told, ElementsAre(0, 1, -100)) << "the player may also set the clock back";
    // In January Berlin is one hour ahead of UTC.
    EXPECT_EQ(clock.Time().Get().TimezoneOffset(), 3600);
}

TEST_F(GameClockTest, RemembersItsOffset) {
    // Text that isn't a number, such as "abc", counts as no offset.
    for (auto [stored, offset] : {std::pair("", 0), {"abc", 0}, {"86400", 86400}, {"-5", -5}}) {
        _memory.SetText("TimeStampOffset", stored);
        EXPECT_EQ(GameClock(_device, _calendar, _memory).Time().Get().Timestamp(), Start + offset) << stored;
    }
    GameClock clock(_device, _calendar, _memory);
    // The last stored offset was -5, and -5 - 3595 = -3600.
    clock.AddOffset(-3595);
    EXPECT_EQ(clock.Time().Get().Timestamp(), Start - 3600);
    EXPECT_EQ(_memory.GetText("TimeStampOffset"), "-3600");
}

TEST_F(GameClockTest, DaysHaveTheLengthThatTheyHaveWhereThePlayerLives) {
    GameClock clock(_device, _calendar, _memory);
    struct {
        int64_t noon;
        int hours;
    } const days[] = {
        {1774778400, 23}, {1792922400, 25}, {1767607200, 24}};  // 29 March, 25 October, 5 January
    for (const auto& day : days) {
        _device.SetUnixTime(day.noon);
        clock.Update();
        const LocalDay today = clock.Today().Get();
        EXPECT_EQ(today.End - today.Start, day.hours * 3600);
        // The last second still belongs to the day, while End itself is already the start of the
        // next, so days neither overlap nor leave gaps.
        _device.SetUnixTime(today.End - 1);
        clock.Update();
        EXPECT_EQ(clock.Today().Get(), today);
        _device.SetUnixTime(today.End);
        clock.Update();
        EXPECT_EQ(clock.Today().Get().Date, today.Date + 1);
        EXPECT_EQ(clock.Today().Get().Start, today.End);
    }
}

}  // namespace
}  // namespace game
