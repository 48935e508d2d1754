#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chests/ChestsState.h"

namespace game {
namespace {

class BattlePassTest : public testing::Test {
protected:
    BattlePassState& Pass() { return *_profile->BattlePass; }
    void PlayAt(int64_t time) {
        _profile.AdvanceTo(time);
        _profile.Restart();
    }

    TestProfile _profile;
};

TEST_F(BattlePassTest, KillsLeadFromLevelToLevelAndOn) {
    const struct {
        int32_t kills;  // more than before
        BattlePassLevelInformation level;
        int32_t infinite;
    } steps[] = {{0, {1, 0, 100, 0, false}, 0},
                 {150, {2, 50, 200, 0.25f, false}, 0},
                 {449, {3, 299, 300, 299 / 300.0f, false}, 0},
                 {1, {3, 0, 50, 0, true}, 0},
                 {75, {3, 50, 50, 1, true}, 1}};
    for (const auto& [kills, level, infinite] : steps) {
        Pass().AddMobsKilled(kills);
        const auto& now = Pass().LevelInformation().Get();
        EXPECT_EQ(now, level) << now.Level << ": " << now.MobsKilled << " of " << now.MobsRequired;
        EXPECT_EQ(Pass().InfiniteStepsAvailable().Get(), infinite);
    }
    Pass().OnInfiniteStepTaken();
    EXPECT_EQ(Pass().LevelInformation().Get().MobsKilled, 25);
}

TEST_F(BattlePassTest, PaidRewardsOpenWithThePurchase) {
    Pass().AddMobsKilled(150);
    BattlePassStep& second = *Pass().Steps()[1];
    EXPECT_TRUE(second.Free().Available().Get());
    EXPECT_FALSE(second.Paid().Available().Get());
    EXPECT_TRUE(Pass().Steps()[2]->NextToUnlock().Get());
    Pass().OnBuy();
    EXPECT_TRUE(second.Paid().Available().Get());
    EXPECT_EQ(Pass().BonusEnergy().Get(), 10);
    EXPECT_FALSE(Pass().AdsDisabled().Get());
    EXPECT_TRUE(Pass().Take(second.Paid()));
    EXPECT_FALSE(Pass().Take(second.Paid()));

    // Two levels of a season; one of them is reached.
    EXPECT_EQ(Pass().LevelsInAdvanced(), 1);
    Pass().OnAdvancedBuy();
    EXPECT_TRUE(Pass().AdsDisabled().Get());
    EXPECT_EQ(Pass().LevelInformation().Get().Level, 3);
    EXPECT_EQ(Pass().LevelsInAdvanced(), 0);
    _profile.Restart();
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced);
    EXPECT_TRUE(Pass().Steps()[1]->Paid().Taken().Get());
    EXPECT_FALSE(Pass().Steps()[1]->Free().Taken().Get());
}

TEST_F(BattlePassTest, AWrongClockCostsNothingThatWasBought) {
    const int64_t now = _profile.Now();
    Pass().OnBuy();
    Pass().AddMobsKilled(150);
    for (const int64_t wrong : {now + 9999 * Day, now - 9999 * Day, now + 40 * Day}) {
        PlayAt(wrong);
        EXPECT_FALSE(Pass().Purchased().Get());
        PlayAt(now);
        EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Normal);
        EXPECT_EQ(Pass().LevelInformation().Get().MobsKilled, 50);
    }
}

TEST_F(BattlePassTest, NoSeasonThatWasPlayedIsForgotten) {
    const int64_t start = _profile.Now();
    Pass().OnBuy();
    PlayAt(start + 30 * Day);
    Pass().Take(Pass().Steps()[0]->Free());
    PlayAt(start + 60 * Day);
    Pass().AddMobsKilled(50);
    PlayAt(start + 9999 * Day);

    PlayAt(start);
    EXPECT_TRUE(Pass().Purchased().Get());
    PlayAt(start + 30 * Day);
    EXPECT_TRUE(Pass().Steps()[0]->Free().Taken().Get());
    PlayAt(start + 60 * Day);
    EXPECT_EQ(Pass().LevelInformation().Get().MobsKilled, 50);
}

TEST_F(BattlePassTest, TheNextSeasonCanBeBoughtAhead) {
    PlayAt(_profile.Now() + 20 * Day);
    Pass().OnNextAdvancedBuy("season_0");
    PlayAt(_profile.Now() + 20 * Day);
    EXPECT_EQ(Pass().CurrentBattlePass().Get()->Name, "season_1");
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced);
    PlayAt(_profile.Now() + 30 * Day);
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Default) << "that is the one after";
    Pass().OnNextAdvancedBuy("season_1");
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced) << "the payment was late";
}

TEST_F(BattlePassTest, EachPaymentAheadBringsASeason) {
    Pass().OnNextAdvancedBuy("season_0");
    Pass().OnNextAdvancedBuy("season_0");  // the store was slow, and the player tapped again
    for (int season = 1; season <= 2; ++season) {
        PlayAt(_profile.Now() + 35 * Day);
        EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced) << season;
    }
}

TEST_F(BattlePassTest, ASeasonThatWasPaidForStaysPaid) {
    const int64_t start = _profile.Now();
    for (const bool isOldFile : {false, true}) {
        SCOPED_TRACE(isOldFile);
        _profile.AdvanceTo(start + 40 * Day);
        MetaSnapshot file = _profile->Store();
        file.BattlePass.emplace().BoughtAdditionalTimestamp = isOldFile ? _profile.Now() : 0;
        _profile.Restart(file);
        if (!isOldFile) Pass().OnNextAdvancedBuy("season_1");
        _profile.AdvanceTo(start);
        _profile.Advance(Hour);
        EXPECT_FALSE(Pass().HasNextSeasons());
        PlayAt(start + 40 * Day);
        EXPECT_TRUE(Pass().HasNextSeasons());
        EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Default);

        PlayAt(start);
        Pass().OnNextAdvancedBuy("season_0");
        for (const int64_t days : {70, 40}) {
            PlayAt(start + days * Day);
            EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced) << days;
        }
    }
}

TEST_F(BattlePassTest, ALatePaymentKeepsItsSeasonWhenTheClockHasGoneBack) {
    Pass().OnNextAdvancedBuy("season_1");
    PlayAt(_profile.Now() + 70 * Day);
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced);
}

TEST_F(BattlePassTest, APaymentWaitsForRulesThatKnowItsSeason) {
    auto rules = TestRules();
    auto& seasons = rules.BattlePass.BattlePass;
    seasons = {{"season_0", seasons.at("season_0")}};
    MetaSnapshot file;
    {
        TestProfile before(std::move(rules));
        before->BattlePass->OnNextAdvancedBuy("season_0");
        EXPECT_TRUE(before->BattlePass->HasNextSeasons());
        file = before->Store();
    }
    _profile.Advance(40 * Day);
    _profile.Restart(file);
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced);
}

TEST_F(BattlePassTest, ADamagedNumberOfKillsEarnsNoBlocks) {
    Pass().OnBuy();
    auto file = _profile->Store();
    file.BattlePass->MobsKilled = INT32_MIN;
    _profile.Advance(31 * Day);
    _profile.Restart(file);
    EXPECT_LT(Pass().TakeLeftBehind().size(), 3u);
}

TEST(BattlePass, AShortSeasonIsWorthItsPrice) {
    auto rules = TestRules();
    rules.BattlePass.BattlePass.at("season_1").DateEnd -= 25 * Day;
    TestProfile profile(std::move(rules));
    profile->BattlePass->OnNextAdvancedBuy("season_0");  // on the first day
    profile.Advance(31 * Day);
    EXPECT_EQ(profile->BattlePass->Status().Get(), BattlePassStatus::Advanced);
}

TEST_F(BattlePassTest, SeasonsFollowOneAnotherWhileTheGameRuns) {
    using testing::ElementsAre;
    const int64_t start = _profile.Now(), end = Pass().CurrentBattlePass().Get()->DateEnd;
    Pass().OnBuy();
    Pass().AddMobsKilled(150);
    Pass().Take(Pass().Steps()[0]->Free());
    std::vector<bool> heard;
    const auto listening = Pass().Available().SubscribeChanges([&](bool now) { heard.push_back(now); });
    _profile.AdvanceTo(end + 1);
    EXPECT_THAT(heard, ElementsAre(false, true)) << "who looks at the old one hears of its end";
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Default);
    EXPECT_EQ(Pass().LevelInformation().Get().MobsKilled, 0);
    EXPECT_TRUE(Pass().RewardWaits().Get());
    EXPECT_THAT(Pass().TakeLeftBehind(), ElementsAre("paid", "free", "paid"));
    Pass().Take(Pass().Steps()[0]->Free());
    EXPECT_FALSE(Pass().RewardWaits().Get());

    _profile.AdvanceTo(start);
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Normal) << "the clock was wrong";
    EXPECT_EQ(Pass().LevelInformation().Get().MobsKilled, 50);
    EXPECT_FALSE(Pass().RewardWaits().Get()) << "nobody gets them twice";
    PlayAt(end + 1);
    EXPECT_THAT(Pass().TakeLeftBehind(), ElementsAre());
}

TEST_F(BattlePassTest, AnOpenGameSeesTheSeasonEnd) {
    Pass().AddMobsKilled(150);
    _profile.AdvanceTo(Pass().CurrentBattlePass().Get()->DateEnd);
    EXPECT_FALSE(Pass().Available().Get());
    Pass().OnBuy();
    _profile.Advance(1);
    EXPECT_TRUE(Pass().Purchased().Get()) << "paid late, so it counts for the next one";
}

}  // namespace
}  // namespace game
