// Packs that change with the calendar. Players live in Berlin: the clocks change on 29 March and 25 October.
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/packs/DailyPacksState.h"
#include "profile/packs/LadderPacksState.h"

namespace game {
namespace {

using testing::ElementsAre;

// Reads packs through the profile at each call, so the helpers also work after a restart. Index 0
// of the daily packs is the free one, the paid one follows it.
class PacksTest : public testing::Test {
protected:
    static std::vector<std::string> Names(const PackRotation& packs) {
        std::vector<std::string> names;
        for (const auto& pack : packs.Current()) names.push_back(pack->Configuration().Name);
        return names;
    }
    // Means not taken yet, not that it costs nothing.
    bool DailyPackIsFree() { return !_profile->DailyPacks->Daily().Current()[0]->Purchased().Get(); }
    void TakeDailyPack() {
        _profile->DailyPacks->SetPurchasedStatus(
            _profile->DailyPacks->Daily().Current()[0]->Configuration().Name, true);
    }
    std::string Ladder() {  // of each pack: + to be bought, - bought, . still closed
        std::string text;
        for (const auto& pack : _profile->LadderPacks->Packs()) {
            const bool open = pack->Available().Get() && !pack->Locked().Get();
            // Bought goes before open and closed, so "-+." reads: first bought, second on sale,
            // third waiting.
            text += pack->Purchased().Get() ? '-' : open ? '+' : '.';
        }
        return text;
    }

    TestProfile _profile;  // Monday, 11:00
};

TEST_F(PacksTest, PacksTakeTurnsByDayAndByWeek) {
    const auto& packs = *_profile->DailyPacks;
    _profile.Advance(1);
    EXPECT_THAT(Names(packs.Daily()), ElementsAre("free_1", "paid_1"));
    EXPECT_THAT(Names(packs.Weekly()), ElementsAre("week_1"));
    EXPECT_EQ(packs.Daily().Title().Get(), "Title of free_1");
    // From 11:00 to midnight there are 13 hours, less the second that has just passed.
    EXPECT_EQ(packs.Daily().Remain().Get(), 13 * Hour - 1);
    // Wednesday, the third day: the free tier has a third pack, the paid one stays at its second.
    _profile.Advance(2 * Day);
    EXPECT_THAT(Names(packs.Daily()), ElementsAre("free_3", "paid_2")) << "a short tier repeats its last";
    _profile.Advance(4 * Day);
    EXPECT_THAT(Names(packs.Weekly()), ElementsAre("week_1")) << "drawn anew on Sunday, but turns are counted"
                                                                 " from Monday on";
    // Thirteen days after the first Monday, so one full week is over and the second turn has come.
    // Six days, as above, were still the first.
    _profile.Advance(7 * Day);
    EXPECT_THAT(Names(packs.Weekly()), ElementsAre("week_2"));
    EXPECT_EQ(packs.GetReward("free_1").size(), 2u);
    EXPECT_TRUE(packs.GetReward("gone").empty());
}

TEST_F(PacksTest, EveryLocalDayHasOneFreePackHoweverLongItIs) {
    // Midnight is given as a moment in seconds, and the hours are the real length of that local
    // day.
    const struct {
        const char* what;
        int64_t midnight;
        int64_t hours;
    } days[] = {{"clocks go forward", 1774738800, 23}, {"clocks go back", 1792879200, 25}};
    for (const auto& day : days) {
        SCOPED_TRACE(day.what);
        _profile.AdvanceTo(day.midnight);
        int taken = 0;
        // Visits every quarter of an hour, 92 times on the short day and 100 times on the long
        // one, with a restart at every tenth. Only the first visit may find the pack free.
        for (int64_t quarter = 0; quarter < day.hours * 4; ++quarter) {
            _profile.AdvanceTo(day.midnight + quarter * Hour / 4);
            if (quarter % 10 == 3) _profile.Restart();
            if (DailyPackIsFree()) {
                ++taken;
                TakeDailyPack();
            }
        }
        EXPECT_EQ(taken, 1);
        // The last second still belongs to the old day, the next one to the new. A fixed 24 hours
        // would miss this on both days.
        _profile.AdvanceTo(day.midnight + day.hours * Hour - 1);
        EXPECT_FALSE(DailyPackIsFree());
        _profile.Advance(1);
        EXPECT_TRUE(DailyPackIsFree());
    }
}

TEST_F(PacksTest, AWrongClockNeitherRepeatsNorLocksPacks) {
    const int64_t now = _profile.Now();
    for (const bool restarts : {false, true}) {
        // Sets the clock, restarts if this round does so, and then lets one second pass at the new
        // time.
        const auto visit = [&](int64_t time) {
            _profile.AdvanceTo(time);
            if (restarts) _profile.Restart();
            _profile.Advance(1);
        };
        // The number serves twice: as days to choose a separate "today", and as years for the size
        // of the error, here 3285 days.
        for (const int64_t years : {-9, 9}) {
            // The four rounds play on days -9, 9, 31 and 49 from the start, so no round finds
            // packs taken by another.
            const int64_t today = now + (restarts ? 40 * Day : 0) + years * Day;
            visit(today);
            TakeDailyPack();
            for (const char* pack : {"gift", "bag"}) _profile->LadderPacks->SetPurchasedStatus(pack, true);
            visit(today + years * 365 * Day);
            EXPECT_TRUE(DailyPackIsFree()) << "another day, if a strange one";
            TakeDailyPack();
            // The strange day took a pack as well, and that must not wipe out the record of this
            // one.
            visit(today);
            EXPECT_FALSE(DailyPackIsFree()) << "taken already today";
            EXPECT_EQ(Ladder(), "--+") << "also what was paid";
            visit(today + Day);
            EXPECT_TRUE(DailyPackIsFree());
        }
    }
}

TEST_F(PacksTest, AFreeWeeklyPackOutlivesTheDay) {
    _profile->DailyPacks->SetPurchasedStatus("week_1", true);
    // The daily pack is still there. Two days later it is Wednesday of the same week, so the
    // weekly one must still count as taken.
    EXPECT_TRUE(_profile->DailyPacks->AnyFreePackAvailable().Get());
    _profile.AdvanceTo(_profile.Now() + 2 * Day);
    _profile.Restart();
    EXPECT_TRUE(_profile->DailyPacks->Weekly().Current()[0]->Purchased().Get());
    TakeDailyPack();
    EXPECT_FALSE(_profile->DailyPacks->AnyFreePackAvailable().Get()) << "the rest costs money";
}

TEST_F(PacksTest, TheLadderIsClimbedStepByStep) {
    auto& ladder = *_profile->LadderPacks;
    EXPECT_EQ(Ladder(), "+..");
    EXPECT_TRUE(ladder.AnyFreePackAvailable().Get());
    ladder.SetPurchasedStatus("gift", true);
    EXPECT_EQ(Ladder(), "-+.");
    EXPECT_FALSE(ladder.AnyFreePackAvailable().Get());
    _profile.Restart();
    EXPECT_EQ(Ladder(), "-+.");
    // Goes through the profile again, because ladder was fetched before the restart.
    _profile->LadderPacks->SetPurchasedStatus("bag", true);
    EXPECT_EQ(Ladder(), "--+");
    _profile.Restart();
    EXPECT_FALSE(_profile->LadderPacks->Packs()[1]->Locked().Get()) << "what was bought shows no lock";
    _profile->LadderPacks->SetPurchasedStatus("prize", true);
    EXPECT_FALSE(_profile->LadderPacks->CanBuyAnyPack().Get());
}

TEST_F(PacksTest, ALadderLastsItsDaysAcrossAChangeOfTheClocks) {
    _profile.Advance(1);
    _profile.AdvanceTo(1774522800);  // Thursday, 26 March, noon: the ladder of 23 to 29 March
    _profile->LadderPacks->SetPurchasedStatus("gift", true);
    // The summer time midnight is 83 hours after Thursday noon, not 84, as one hour is skipped on
    // Sunday.
    const int64_t end = 1774821600;  // Monday, midnight
    _profile.AdvanceTo(end - 1);
    EXPECT_EQ(Ladder(), "-+.");
    EXPECT_EQ(_profile->LadderPacks->ResetsIn().Get(), 1);
    _profile.Restart();
    EXPECT_EQ(Ladder(), "-+.");
    _profile.Advance(1);
    EXPECT_EQ(Ladder(), "+..");
    // The next ladder has a week without a change of the clocks, so it lasts exactly seven days.
    EXPECT_EQ(_profile->LadderPacks->ResetsIn().Get(), 7 * Day);
}

}  // namespace
}  // namespace game
