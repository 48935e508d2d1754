// The parts that change by themselves as time goes by.
#include <gmock/gmock.h>

#include "configuration/rules/GoalKinds.h"
#include "profile/TestProfile.h"
#include "profile/chests/ChestsState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/events/EventsState.h"
#include "profile/expeditions/ExpeditionsState.h"
#include "profile/heroes/HeroesState.h"
#include "profile/idle/IdleState.h"
#include "profile/progress/AdsState.h"
#include "profile/progress/RateState.h"
#include "profile/statistics/AnalyticsState.h"
#include "profile/statistics/PlayerStatsState.h"

namespace game {
namespace {

using configuration::DQParameterAmount;

// Gives each test a profile of its own with a clock the test moves by hand. States are reached
// through _profile at the moment of use, which keeps the helpers valid after a Restart.
class ClockedPartsTest : public testing::Test {
protected:
    void Restore(const IdleSnapshot& snapshot) { _profile->Idle->Restore(&snapshot); }
    int32_t Energy() { return _profile->Idle->Energy().Get().Current; }

    TestProfile _profile;
};

// Energy comes back by whole steps of 300 seconds, and the remainder is carried over to the next
// point.
TEST_F(ClockedPartsTest, EnergyRefillsUpToItsMaximum) {
    IdleState& idle = *_profile->Idle;
    const int64_t start = _profile.Now();
    // The refill began 1000 seconds ago. One second later 1001 have gone by: three full steps, so
    // 5 + 3 = 8, with 101 seconds left over.
    Restore({5, start - 1000, start});
    _profile.Advance(0);
    _profile.Advance(1);
    EXPECT_EQ(Energy(), 8) << "one for every 300 seconds";
    _profile.Advance(1);
    // 102 seconds of the current step are used up, and 300 - 102 = 198.
    EXPECT_EQ(idle.EnergyTimer().Get(), 198);
    idle.AddEnergy(17);
    _profile.Advance(Day);
    EXPECT_EQ(Energy(), 25) << "a gift above the maximum stays, and time adds nothing";

    // A withdrawal is all or nothing: 26 of 25 is refused and leaves the quest counter alone, so
    // the counter ends at exactly the 25 that were spent.
    EXPECT_FALSE(idle.WithdrawEnergy(26));
    EXPECT_TRUE(idle.WithdrawEnergy(25));
    EXPECT_EQ(_profile.QuestActions[DQParameterAmount::ENERGY], 25);
    // One second short of a step, so at most one point can come, whatever remainder was carried
    // over.
    _profile.Advance(299);
    EXPECT_LE(Energy(), 1);
    // The bonus lifts the maximum from 20 to 30, and a very long absence fills up to that and no
    // further.
    idle.SetMaximumEnergyBonus(10);
    _profile.Advance(400 * Day);
    EXPECT_EQ(idle.Energy().Get(), (EnergyState{30, 30}));

    idle.WithdrawEnergy(30);
    // Going back must neither pay nor block the refill: 300 seconds counted from the earlier time
    // give exactly one point.
    _profile.Advance(-400 * Day);
    _profile.Advance(300);
    EXPECT_EQ(Energy(), 1) << "the clock was set back";
}

TEST_F(ClockedPartsTest, TheTimeRewardGathersFromTheFirstLevelThatHasOne) {
    const TimeRewardState& reward = _profile->Idle->TimeReward();
    // The first level earns nothing, and the collect time moves along with the clock. Otherwise
    // these 1000 seconds would be paid later at the rate of level 3.
    _profile.Advance(1000);
    EXPECT_EQ(reward.Soft().Get(), 0);
    EXPECT_EQ(reward.LastCollectTimestamp().Get(), _profile.Now());

    _profile->Experience->AddExperience(200);  // level 3: 2 coins a second
    _profile.Advance(1000);
    EXPECT_EQ(reward.Soft().Get(), 2000);
    EXPECT_EQ(reward.Materials().Count(), 1u);
    EXPECT_EQ(reward.Materials()[0]->Count().Get(), 2);
    EXPECT_TRUE(_profile->Idle->TimeRewardAvailable().Get());
    // Gathering stops after 259200 seconds, which is three days, so the pot holds 2 * 259200 =
    // 518400 coins.
    _profile.Advance(400 * Day);
    EXPECT_EQ(reward.Soft().Get(), 2 * 259200) << "no more than fits";
    _profile.Advance(-500 * Day);
    EXPECT_EQ(reward.Soft().Get(), 2 * 259200) << "a clock that is set back takes nothing away";

    // After a reset the reward can be collected again once a full minute has gone by: not at 59
    // seconds, but at 60. The reset happens with the clock set back, so the minute has to count
    // from that earlier time.
    _profile->Idle->ResetTimeReward();
    EXPECT_EQ(reward.Materials().Count(), 0u);
    _profile.Advance(59);
    EXPECT_FALSE(_profile->Idle->TimeRewardAvailable().Get());
    _profile.Advance(1);
    EXPECT_TRUE(_profile->Idle->TimeRewardAvailable().Get());
}

// Moves the clock to the next day and back several times and checks that energy, the common pot,
// an expedition and the ticket ads each pay on the first visit alone.
TEST_F(ClockedPartsTest, ADayForwardAndBackPaysOnce) {
    // Notes what is there to take, in the order energy, pot, expedition, ads, and then uses it all
    // up so that the next call sees only what is new. The flags must be read before the spending
    // below. The thresholds of 5 and 10 leave room for small amounts that trickle in.
    const auto collect = [&] {
        auto& expeditions = *_profile->Expeditions;
        IHeroState& hero = *_profile->Heroes->Heroes()[0];
        const bool home = expeditions.Expeditions()[0]->Status().Get() == ExpeditionStatus::Finished;
        const std::vector got{Energy() > 5, expeditions.CommonTotal().Get() > 10, home,
                              _profile->Events->AdsRemain().Get() > 0};
        _profile->Idle->WithdrawEnergy(Energy());
        expeditions.ResetCommon();
        // A hero who is still away stays away. One who is home is sent out again, so there is
        // something to come back on the next new day.
        if (home) expeditions.FinishExpedition(hero);
        expeditions.StartExpedition(hero);
        for (int i = 0; i < 3; ++i) _profile->Events->DecrementAdAttempts();
        return got;
    };
    const std::vector everything(4, true), nothing(4, false);
    _profile.Advance(1);
    // Empties what a new profile starts with, so that the first result in the loop comes from the
    // day gone by.
    collect();
    // The second round restarts the profile after each move, to show that what was already paid is
    // also remembered in the saved state.
    for (const bool restarts : {false, true}) {
        for (int time = 0; time < 3; ++time) {
            _profile.Advance(Day);
            // Only the first of three visits to the same day pays.
            EXPECT_EQ(collect(), time == 0 ? everything : nothing) << restarts << time;
            if (restarts) _profile.Restart();
            _profile.Advance(-Day);
            EXPECT_EQ(collect(), nothing) << restarts << time;
            if (restarts) _profile.Restart();
        }
        // The first step lands on the day already visited three times, the second on a new one.
        // The next round starts from here, so its first day is new as well.
        _profile.Advance(Day);
        _profile.Advance(Day);
        EXPECT_EQ(collect(), everything) << "a day that nobody has seen yet";
    }
}

// After a clock that was far ahead is put right, energy stands still for a day and then refills as
// usual.
TEST_F(ClockedPartsTest, AClockThatWasYearsAheadCostsOneDay) {
    _profile.Advance(1);
    _profile.Advance(700 * Day);
    _profile.Advance(-700 * Day);
    _profile->Idle->WithdrawEnergy(Energy());
    // The time passes right after a restart, as it does for a player who closes the game
    // overnight.
    const auto sleep = [this](int64_t seconds) {
        _profile.Restart();
        _profile.Advance(seconds);
    };
    // Three nights make 24 hours and still bring nothing. The fourth makes 32, and its 8 hours
    // would give 96 points, so energy is full at 20.
    for (int night = 0; night < 3; ++night) sleep(8 * Hour);
    EXPECT_EQ(Energy(), 0);
    sleep(8 * Hour);
    EXPECT_EQ(Energy(), 20);
}

// Times noted by a fast clock lie in the future and would block their features for years. They are
// brought back once enough play has been seen at the right time, and that count has to survive
// restarts.
TEST_F(ClockedPartsTest, TenMinutesOfPlayMendWhatAFastClockNoted) {
    _profile.Advance(1);
    _profile.Advance(2000 * Day);
    _profile->Chests->Silver().Restore(ChestEntrySnapshot{.LastFreeOpening = _profile.Now()});
    _profile->PlayerStats->AddToGemWinList(_profile.Now());
    _profile->Rate->SetTimestamp(_profile.Now());
    _profile->Analytics->IncrementFuses();
    _profile.Advance(-2000 * Day);
    // The largest of the three noted times: while it lies ahead of now, at least one isn't mended.
    // front() needs a win in the list, which the addition above provides.
    const auto latest = [&] {
        return std::max({_profile->PlayerStats->LastRouletteGemsWinTimestamp().Get().front(),
                         _profile->Rate->ShownDialogTimestamp().Get(),
                         _profile->Analytics->FuseTimestamp().Get()});
    };
    // Each session lasts 2 * 51 = 102 seconds. The last check in the loop comes after 510 seconds,
    // when nothing is mended yet; after the sixth session it is 612, just over ten minutes.
    for (int session = 0; session < 6; ++session) {
        EXPECT_GT(_profile->Chests->Silver().SecondsLeftToFree().Get(), Day) << session;
        EXPECT_GT(latest(), _profile.Now()) << session;
        _profile.Restart();
        for (int i = 0; i < 2; ++i) _profile.Advance(51);
    }
    EXPECT_LE(_profile->Chests->Silver().SecondsLeftToFree().Get(), Day);
    EXPECT_LE(latest(), _profile.Now());

    PlayerStatsState& stats = *_profile->PlayerStats;
    const auto wins = stats.LastRouletteGemsWinTimestamp().Get();
    // Adding a win and popping once leaves the list as it was, and further pops take it down to
    // empty.
    stats.AddToGemWinList(_profile.Now());
    stats.PopGemWindList();
    EXPECT_EQ(stats.LastRouletteGemsWinTimestamp().Get(), wins);
    for (int i = 0; i < 2; ++i) stats.PopGemWindList();
    EXPECT_TRUE(stats.LastRouletteGemsWinTimestamp().Get().empty());
}

// A new profile waits one day for its free chest. The wait runs to a fixed moment, so setting the
// clock back by 1000 seconds makes it 86400 + 1000 = 87400.
TEST_F(ClockedPartsTest, AChestIsFreeOnceInALife) {
    ChestEntryState& silver = _profile->Chests->Silver();
    EXPECT_EQ(silver.SecondsLeftToFree().Get(), Day);
    _profile.Advance(-1000);
    EXPECT_EQ(silver.SecondsLeftToFree().Get(), 87400);
    _profile.Advance(87400);
    EXPECT_TRUE(silver.Free().Get());
    silver.ResetLastFreeOpening();
    _profile.Restart();
    // Once the free opening is used, even 400 days and a restart bring no other.
    _profile.Advance(400 * Day);
    EXPECT_FALSE(_profile->Chests->Silver().Free().Get());
    EXPECT_FALSE(_profile->Chests->Silver().FreeAvailable().Get());
}

// Adds one means of payment after another to show their order: a free opening without an ad comes
// first, then a key, then a free opening for an ad, and hard currency last.
TEST_F(ClockedPartsTest, AnOpeningIsPaidWithWhatIsDearestLast) {
    framework::ReactiveProperty<bool> ads, skipAds;
    const auto& time = _profile.Clock.Time();
    ChestEntryState chest({100, 80, 60, true}, time, ads, skipAds);
    const auto mode = [&] { return chest.OpeningMode().Get(); };
    EXPECT_EQ(mode(), ChestOpeningMode::HardCurrency);
    _profile.Advance(100);
    EXPECT_EQ(mode(), ChestOpeningMode::HardCurrency) << "the free opening is paid with an ad";
    ads.Set(true);
    EXPECT_EQ(mode(), ChestOpeningMode::Free);
    chest.AddKeys(1);
    EXPECT_EQ(mode(), ChestOpeningMode::Key);
    skipAds.Set(true);
    EXPECT_EQ(mode(), ChestOpeningMode::Free);
    // Takes away the free opening and the single key, so that nothing but hard currency is left. A
    // second TakeKey fails because there was just one.
    chest.ResetLastFreeOpening();
    EXPECT_TRUE(chest.TakeKey());
    EXPECT_FALSE(chest.TakeKey());
    // Repeat mode changes both the way of paying and the price, here to 60.
    chest.SetRepeatMode(true);
    EXPECT_EQ(mode(), ChestOpeningMode::HardCurrencyRepeatable);
    EXPECT_EQ(chest.Cost().Get(), 60);
}

// Ad limits are counted per day, and a day begins at 5:00. The counts of a day stay with that day
// when the clock moves away and returns.
TEST_F(ClockedPartsTest, AdsAreLimitedFromOneMorningToTheNext) {
    AdsState& ads = *_profile->Ads;
    for (int i = 0; i < 2; ++i) ads.CommitWatchAdsForSoft();
    EXPECT_EQ(ads.AvailableAdsForSoft().Get(), 1);
    // Seven films against a limit of five: the number left stops at 0 and doesn't go negative.
    for (int i = 0; i < 7; ++i) ads.CommitWatchAdsForRevive();
    EXPECT_EQ(ads.AvailableAdsForRevive(), 0);
    _profile.Restart();
    EXPECT_EQ(_profile->Ads->AvailableAdsForSoft().Get(), 1);

    const int64_t morning = TestProfile::Start + 18 * 3600;  // 5:00 in Berlin
    // The last second of the old day still has one ad left out of three; the next second opens a
    // new day with full limits.
    _profile.AdvanceTo(morning - 1);
    EXPECT_EQ(_profile->Ads->AvailableAdsForSoft().Get(), 1);
    _profile.AdvanceTo(morning);
    EXPECT_EQ(_profile->Ads->AvailableAdsForSoft().Get(), 3);
    EXPECT_EQ(_profile->Ads->AvailableAdsForRevive(), 5);
    _profile.AdvanceTo(morning - 1);
    EXPECT_EQ(_profile->Ads->AvailableAdsForSoft().Get(), 1) << "a day forward and back brings none again";
    // After a week the old counts are dropped, and what is stored equals an empty snapshot.
    _profile.AdvanceTo(morning + 7 * Day);
    EXPECT_EQ(_profile->Ads->Store(), AdsSnapshot());
    _profile.AdvanceTo(morning);

    // Midnight opens nothing, and a film that is watched then counts.
    for (int i = 0; i < 5; ++i) _profile->Ads->CommitWatchAdsForRevive();
    // 5:00 plus 19 hours is midnight. The five films used this morning still count, as the day
    // runs on until the next 5:00.
    _profile.AdvanceTo(morning + 19 * 3600);
    EXPECT_EQ(_profile->Ads->AvailableAdsForRevive(), 0);

    // An ad watched while the clock was a year ahead doesn't count today.
    _profile.Advance(365 * Day);
    _profile->Ads->CommitEnergyPackGrantedForAd();
    _profile.AdvanceTo(morning);
    EXPECT_EQ(_profile->Ads->AvailableAdEnergyPacks(), 5);
}

}  // namespace
}  // namespace game
