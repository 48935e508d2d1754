// Timed events and expeditions.
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/events/EventsState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"

namespace game {
namespace {

// Walks one profile through a row of moments. The event opens for two days out of seven, and both
// an opening and the closed time after it have their own three attempts.
TEST(EventsTest, EventsOpenAgainAndAgain) {
    TestProfile profile;
    const int64_t origin = profile->Events->Events()[0]->Configuration().TimestampOrigin;
    // The rows depend on their order. One attempt is used at each moment that still has three, so
    // a 2 means that this stretch of time was seen in an earlier row. Seconds count from the
    // event's origin: at 10 days the next opening is the one at 14, so it starts in 4 days.
    const struct {
        int64_t time;
        int32_t startsIn;
        int32_t endsIn;  // 0: closed
        int32_t attempts;
    } moments[] = {{-1, 1, 0, 3},
                   {0, 0, 0, 2},  // it opens a second late
                   {1, 0, 2 * Day - 1, 3},
                   {2 * Day - 1, 0, 1, 2},
                   {2 * Day + 1, 5 * Day - 1, 0, 3},
                   {7 * Day, 0, 0, 2},
                   {10 * Day, 4 * Day, 0, 3},  // a whole opening has gone by
                   {7 * Day + 1, 0, 2 * Day - 1, 3},
                   {700 * Day + 50, 0, 2 * Day - 50, 3},
                   {15 * Day, 0, 1 * Day, 3},
                   {1 * Day, 0, 1 * Day, 2}};  // it was played before
    for (const auto& moment : moments) {
        SCOPED_TRACE(moment.time);
        profile.AdvanceTo(origin + moment.time);
        // Looked up again on each pass, because the profile was restarted at the end of the one
        // before.
        EventJourneyState& event = *profile->Events->Events()[0];
        EXPECT_EQ(event.StartsIn().Get(), moment.startsIn);
        // A 0 in the table stands for a closed event, whose EndsIn is not checked.
        if (moment.endsIn != 0) {
            EXPECT_EQ(event.EndsIn().Get(), moment.endsIn);
        }
        EXPECT_EQ(event.AttemptsLeft().Get(), moment.attempts);
        while (event.AttemptsLeft().Get() > 2) profile->Events->DecrementAttempt(event);
        profile.Restart();
        EXPECT_EQ(profile->Events->Events()[0]->AttemptsLeft().Get(), 2) << "a restart gives none back";
    }
}

// Attempts are remembered for each stretch of time, not just the latest, so jumping between days
// can't win any back. The whole test runs once with restarts and once without.
TEST(EventsTest, AnOpeningThatReturnsKeepsItsUsedAttempts) {
    for (const bool restarts : {false, true}) {
        TestProfile profile;
        // A function and not a reference, so that the event is found again after a restart.
        const auto event = [&]() -> EventJourneyState& { return *profile->Events->Events()[0]; };
        const auto useAll = [&] {
            while (event().AttemptsLeft().Get() > 0) profile->Events->DecrementAttempt(event());
        };
        // Moves to a day counted from the event's origin, restarts if this round asks for it, and
        // tells how many attempts are left there.
        const auto leftOn = [&](int64_t day) {
            profile.AdvanceTo(event().Configuration().TimestampOrigin + day * Day);
            if (restarts) profile.Restart();
            return event().AttemptsLeft().Get();
        };
        profile->BattlePass->OnBuy();  // its attempts come and go with the season
        // An opening, the time after it, the next opening, and one in another season.
        const int64_t days[] = {1, 3, 8, 43};
        // The first visit to each day finds at least three attempts and uses them up. The next
        // loop comes back to the same days in mixed order and must find none.
        for (const int64_t day : days) {
            EXPECT_GE(leftOn(day), 3) << day;
            useAll();
        }
        for (const int64_t day : {1, 3, 1, 43, 8, 43, 1}) EXPECT_EQ(leftOn(day), 0) << day << " " << restarts;

        // The clock stands on day 1 here, so the reset belongs to that opening: day 8 stays at 0,
        // and day 1 still has the new attempts on return.
        profile->Events->ResetAttempts(event());
        const int32_t bought = event().AttemptsLeft().Get();
        EXPECT_EQ(leftOn(8), 0);
        EXPECT_EQ(leftOn(1), bought);
    }
}

// While the second event is locked, the first stays open outside its times: on day 3 its two days
// are already over, yet it is active.
TEST(EventsTest, AloneAnEventIsAlwaysOpen) {
    TestProfile profile;
    const auto& events = profile->Events->Events();
    profile.AdvanceTo(events[0]->Configuration().TimestampOrigin + 3 * Day);
    EXPECT_TRUE(events[0]->Active().Get());
    EXPECT_TRUE(profile->Events->NotifyEventsAvailable().Get());
    // Opening the tab is what clears the notice; the event itself goes on.
    profile->Events->OnEventsTabOpened();
    EXPECT_FALSE(profile->Events->NotifyEventsAvailable().Get());

    // Checked before each chapter, which shows that the forest alone doesn't unlock the second
    // event and that the cave is needed too.
    for (const char* chapter : {"forest", "cave"}) {
        EXPECT_FALSE(events[1]->Unlocked().Get());
        profile->ChaptersProgression->UpdateProgression(chapter, 3, true,
                                                        configuration::GameDifficulty::Normal);
    }
    EXPECT_TRUE(events[1]->Unlocked().Get());
    EXPECT_FALSE(events[0]->Active().Get()) << "now both keep their times";

    // What is foretold comes.
    for (const int64_t day : {3, 4, 5, 6, 7, 8, 9, 10}) {
        // One second past the full day, since an event opens a second late.
        const int64_t time = events[0]->Configuration().TimestampOrigin + day * Day + 1;
        // Must be asked before the clock moves, so that it is a forecast and not a look at the
        // present state.
        const bool isForetold = profile->Events->AnyOpenAt(time);
        profile.AdvanceTo(time);
        EXPECT_EQ(isForetold, events[0]->Active().Get() || events[1]->Active().Get()) << day;
    }
}

TEST(EventsTest, AdsForTicketsComeBackEveryDay) {
    TestProfile profile;
    profile.Advance(1);
    // Four ads against a daily number of three: the count stops at 0, and the restart keeps it
    // there.
    for (int i = 0; i < 4; ++i) profile->Events->DecrementAdAttempts();
    profile.Restart();
    profile.Advance(1);
    EXPECT_EQ(profile->Events->AdsRemain().Get(), 0);
    // The clock starts at 11:00 in Berlin, so 13 hours and the two seconds from before lead just
    // past midnight there.
    profile.Advance(13 * Hour);
    EXPECT_EQ(profile->Events->AdsRemain().Get(), 3);
}

TEST(EventsTest, AdsForTicketsComeBackWhenTheClocksHaveChanged) {
    TestProfile profile(TestRules(), "Europe/London");
    // On 29 March the clocks go forward: that day and the next both begin within the 29th of Greenwich.
    const int64_t midnight = 1774825200;
    profile.AdvanceTo(midnight - 1);
    for (int i = 0; i < 3; ++i) profile->Events->DecrementAdAttempts();
    EXPECT_EQ(profile->Events->AdsRemain().Get(), 0);
    profile.AdvanceTo(midnight);
    EXPECT_EQ(profile->Events->AdsRemain().Get(), 3);
}

// The first second passes in the constructor, so each test starts with a clock that has already
// ticked. The helpers look up the first hero and their expedition on every call and so work after
// a restart.
class ExpeditionsTest : public testing::Test {
protected:
    ExpeditionsTest() { _profile.Advance(1); }

    IHeroState& Hero() { return *_profile->Heroes->Heroes()[0]; }
    HeroExpeditionState& Expedition() { return *_profile->Expeditions->Expeditions()[0]; }
    ExpeditionStatus Status() { return Expedition().Status().Get(); }

    TestProfile _profile;
};

// An expedition takes an hour and goes on through a restart: 1800 + 1799 = 3599 seconds are one
// too few, and completing it then gives no awards.
TEST_F(ExpeditionsTest, AHeroComesBackWithWhatTheirLevelIsWorth) {
    EXPECT_EQ(Status(), ExpeditionStatus::Ready);
    EXPECT_EQ(_profile->Expeditions->Expeditions()[1]->Status().Get(), ExpeditionStatus::NeedBuyHero);
    _profile->Expeditions->StartExpedition(Hero());
    _profile.Advance(1800);
    _profile.Restart();
    _profile.Advance(1799);
    EXPECT_EQ(Status(), ExpeditionStatus::InProgress);
    EXPECT_EQ(Expedition().CurrentDuration().Get(), 3599);
    EXPECT_TRUE(_profile->Expeditions->CompleteExpedition(Hero()).empty());
    _profile.Advance(1);
    EXPECT_EQ(Status(), ExpeditionStatus::Finished);

    // CompleteExpedition only works out the awards and leaves the status as it is, which is why it
    // can be called again below. FinishExpedition is what makes the hero ready again.
    const Awards awards = _profile->Expeditions->CompleteExpedition(Hero());
    const Awards expected{SoftCurrencyAward{101}, MaterialAward{"material_weapon", 3},
                          ItemAward{"coat", configuration::ItemRarity::Rare}, HideAward{"fur", 2},
                          TabletAward{4}};
    EXPECT_EQ(awards, expected);
    // The awards follow the hero's level at the time of completion, not the level they set out
    // with.
    _profile->Heroes->Find("ranger")->SetLevel(3);
    EXPECT_EQ(_profile->Expeditions->CompleteExpedition(Hero()), Awards{SoftCurrencyAward{1000}});
    _profile->Expeditions->FinishExpedition(Hero());
    EXPECT_EQ(Status(), ExpeditionStatus::Ready);
}

TEST_F(ExpeditionsTest, AClockSetBackTakesNothingAway) {
    _profile->Expeditions->StartExpedition(Hero());
    _profile->Expeditions->ResetCommon();
    _profile.Advance(1800);
    const int32_t pot = _profile->Expeditions->CommonTotal().Get();
    // The time already served and the pot must outlast the jump back and the restart. Another 1800
    // seconds then complete the hour.
    _profile.Advance(-3000 * Day);
    _profile.Restart();
    _profile.Advance(1);
    EXPECT_GE(Expedition().CurrentDuration().Get(), 1800);
    EXPECT_GE(_profile->Expeditions->CommonTotal().Get(), pot);
    _profile.Advance(1800);
    EXPECT_EQ(Status(), ExpeditionStatus::Finished);
}

TEST_F(ExpeditionsTest, ThePotFillsByTheHour) {
    auto& expeditions = *_profile->Expeditions;
    expeditions.ResetCommon();
    _profile.Advance(100);
    // 100 seconds at 120 an hour make 3.33, which is rounded up to 4.
    EXPECT_EQ(expeditions.CommonTotal().Get(), 4) << "120 an hour";
    _profile.Advance(3500);
    EXPECT_EQ(expeditions.CommonTotal().Get(), 120);
    EXPECT_TRUE(expeditions.CommonUnlocked().Get());
    // Finishing the chapter raises the rate from 120 to 140. The pot is worked out from the whole
    // time since the reset, so the hour before counts at the new rate too: 280, not 260.
    _profile->ChaptersProgression->UpdateProgression("forest", 3, true,
                                                     configuration::GameDifficulty::Normal);
    _profile.Advance(3600);
    EXPECT_EQ(expeditions.CommonTotal().Get(), 140 + 140) << "both hours by the new rate";
    // Ten more hours would exceed the maximum, where the pot stops. Emptying it locks it again.
    _profile.Advance(10 * Hour);
    EXPECT_EQ(expeditions.CommonTotal().Get(), expeditions.CommonMax().Get());
    expeditions.ResetCommon();
    EXPECT_FALSE(expeditions.CommonUnlocked().Get());
}

}  // namespace
}  // namespace game
