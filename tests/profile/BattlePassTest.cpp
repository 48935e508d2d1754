#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/battlepass/BattlePassState.h"
#include "profile/chests/ChestsState.h"

namespace game {
namespace {

constexpr int64_t Day = 86400;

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

    Pass().OnAdvancedBuy();
    EXPECT_TRUE(Pass().AdsDisabled().Get());
    EXPECT_EQ(Pass().LevelInformation().Get().Level, 3) << "two levels at once";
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

TEST_F(BattlePassTest, TheNextSeasonsCanBeBoughtAhead) {
    PlayAt(_profile.Now() + 20 * Day);
    Pass().OnNextAdvancedBuy();
    PlayAt(_profile.Now() + 20 * Day);
    EXPECT_EQ(Pass().CurrentBattlePass()->Name, "season_1");
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Advanced);
    PlayAt(_profile.Now() + 30 * Day);
    EXPECT_EQ(Pass().Status().Get(), BattlePassStatus::Default) << "too long ago";
}

TEST_F(BattlePassTest, AnOpenGameSeesTheSeasonEnd) {
    Pass().AddMobsKilled(150);
    _profile.AdvanceTo(Pass().CurrentBattlePass()->DateEnd + 1);
    EXPECT_FALSE(Pass().Available().Get());
    Pass().OnBuy();
    _profile.Restart();
    EXPECT_TRUE(Pass().Purchased().Get()) << "paid late, so it counts for the next one";
}

}  // namespace
}  // namespace game
