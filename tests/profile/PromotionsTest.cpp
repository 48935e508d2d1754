// Promotions, and wishes that come true the next day.
#include <gmock/gmock.h>

#include "engine/core/GameError.h"
#include "profile/TestProfile.h"
#include "profile/promotions/PromotionsState.h"
#include "profile/wishes/WishRewardState.h"

namespace game {
namespace {

class PromotionsTest : public testing::Test {
protected:
    // Null when nothing is on offer. The returned pointer keeps its entry alive, even after a
    // restart has made new ones.
    std::shared_ptr<PromotionEntryState> Active() {
        return _profile->Promotions->Active(configuration::PromotionGroup::Gold).Get();
    }
    std::string ActiveId() { return Active() ? Active()->Configuration().Id : ""; }

    TestProfile _profile;
};

TEST_F(PromotionsTest, AChainGoesOnWhenTheOneBeforeHasExpired) {
    EXPECT_EQ(ActiveId(), "");
    // The count of saves shows that the start of a promotion is written at once and only once.
    const int saves = _profile.Saves;
    _profile.Conditions["open"].Set(true);
    EXPECT_EQ(ActiveId(), "First");
    EXPECT_EQ(_profile.Saves, saves + 1);
    EXPECT_EQ(Active()->CostInApp(), "promotion.cohort");
    _profile->Promotions->MarkAsPoppedUp(*Active());

    // Leaves ten seconds of the day that the first promotion lasts. The restart must bring back
    // its remaining time and popup mark without saving anything.
    _profile.Advance(Day - 10);
    const int savesBefore = _profile.Saves;
    _profile.Restart();
    EXPECT_EQ(ActiveId(), "First");
    EXPECT_TRUE(Active()->PoppedUp().Get());
    EXPECT_EQ(Active()->EndsIn().Get(), 10);
    EXPECT_EQ(_profile.Saves, savesBefore);
    // It ended while the game was closed: the hour counts from its real end.
    _profile.Advance(Hour);
    // The promotion ended 3590 seconds ago, so the pause of an hour still lacks ten seconds.
    // Counted from the restart or from this visit, it would take longer.
    EXPECT_EQ(ActiveId(), "");
    _profile.Advance(10);
    EXPECT_EQ(ActiveId(), "second");
    _profile.Advance(Day);
    // The second one has run out too, and after another hour it returns instead of handing over to
    // a third.
    EXPECT_EQ(ActiveId(), "");
    _profile.Advance(Hour);
    EXPECT_EQ(ActiveId(), "second") << "without a limit";
}

TEST_F(PromotionsTest, WhatIsBoughtNeverComesBack) {
    _profile.Conditions["open"].Set(true);
    // Held over all restarts below, to show that an entry of an earlier start is refused and not
    // matched by its id.
    const auto first = Active();
    _profile->Promotions->MarkAsPurchased(*first);
    for (int i = 0; i < 5; ++i) {
        _profile.Advance(Day);
        _profile.Restart();
        EXPECT_EQ(ActiveId(), "") << "the second waits for the first to expire";
    }
    EXPECT_FALSE(_profile->Promotions->Owns(*first)) << "entries are made anew";
    EXPECT_THROW(_profile->Promotions->MarkAsPurchased(*first), engine::GameError);
}

TEST_F(PromotionsTest, ABlockEndsAPromotionForGood) {
    _profile.Conditions["open"].Set(true);
    _profile.Advance(Day);
    _profile.Advance(Hour);
    EXPECT_EQ(ActiveId(), "second");
    // Ends the second promotion, which otherwise comes back an hour after it expires. Lifting the
    // block and waiting ten days doesn't bring it back.
    _profile.Conditions["blocked"].Set(true);
    EXPECT_EQ(ActiveId(), "");
    _profile.Conditions["blocked"].Set(false);
    _profile.Advance(10 * Day);
    EXPECT_EQ(ActiveId(), "");
}

TEST_F(PromotionsTest, AClockThatRanAheadBlocksNoGroup) {
    // The promotion begins 3000 days ahead, so after the correction its start lies far in the
    // future. Kept as it is, it would hold up the chain for years.
    _profile.Advance(3000 * Day);
    _profile.Conditions["open"].Set(true);
    _profile.Advance(-3000 * Day);
    _profile.Advance(Hour);
    EXPECT_EQ(ActiveId(), "First") << "it starts anew with the right time";
    _profile.Advance(Day);
    _profile.Advance(Hour);
    EXPECT_EQ(ActiveId(), "second");
}

TEST_F(PromotionsTest, AClockThatIsBehindForAMomentEndsNothing) {
    _profile.Conditions["open"].Set(true);
    _profile.Advance(Hour / 2);
    // Once the clock is right again, 1860 seconds have passed since the start, far less than a
    // day. A promotion begun anew in the wrong month would have expired by then.
    _profile.Advance(-30 * Day);
    _profile.Advance(60);
    EXPECT_EQ(ActiveId(), "First");
    _profile.Advance(30 * Day);
    EXPECT_EQ(ActiveId(), "First");
}

TEST(WishesTest, AWishComesTrueTheNextDayAtItsHour) {
    TestProfile profile;
    // Fetches the state at each use, since the test restarts the profile several times.
    const auto wishes = [&]() -> WishRewardState& { return *profile->WishRewards; };
    EXPECT_EQ(wishes().CurrentWishConfig().Get()->Name, "first");
    EXPECT_EQ(wishes().Rewards().Count(), 2u);
    profile.AdvanceTo(1774737000);  // 28 March, half an hour before midnight
    EXPECT_FALSE(wishes().CanBeTaken().Get()) << "nothing is wished for";
    wishes().UpdateIndex(1);
    profile.Advance(1);
    // Half an hour to midnight and one more to the wish's hour, less the second that has passed:
    // 5399.
    EXPECT_EQ(wishes().AvailableIn().Get(), Hour / 2 + Hour - 1);
    profile.Advance(Hour);
    wishes().UpdateIndex(0);
    profile.Restart();
    // Together with the hour and the second before, this makes 5399 of the 5400 seconds, so the
    // next one decides.
    profile.Advance(Hour / 2 - 2);
    EXPECT_FALSE(wishes().CanBeTaken().Get());
    profile.Advance(1);
    EXPECT_TRUE(wishes().CanBeTaken().Get()) << "a new choice doesn't prolong the wait";
    EXPECT_EQ(wishes().SelectedRewardIndex().Get(), 0);

    wishes().OnRewardTaken();
    profile.Restart();
    EXPECT_EQ(wishes().CurrentWishConfig().Get()->Name, "late");
    // The wish is made 5000 days ahead. Back at the right time, an hour and a day must be enough
    // for it to come true.
    profile.Advance(5000 * Day);
    wishes().UpdateIndex(0);
    profile.Advance(-5000 * Day);
    profile.Advance(Hour);
    profile.Advance(Day);
    EXPECT_TRUE(wishes().CanBeTaken().Get()) << "although the clock ran ahead when it was chosen";
    wishes().OnRewardTaken();
    profile.Restart();
    EXPECT_EQ(wishes().CurrentWishConfig().Get(), nullptr);

    // Taken wishes are known by name: a removed one doesn't hide a new one.
    auto saved = wishes().Store();
    // "late" counts as taken, while "removed" matches no wish. With "first" missing from the list
    // and the current name unknown, the choice falls on "first" again.
    saved.WishRewardsTaken = {"late", "removed"};
    saved.CurrentWishConfigName = "also removed";
    wishes().Restore(&saved);
    EXPECT_EQ(wishes().CurrentWishConfig().Get()->Name, "first");
}

}  // namespace
}  // namespace game
