/*
 * Puts a fresh test profile through purchases, finished chapters and raid results and compares
 * what the shop and the analytics show. Finishing a chapter is the common lever: it opens offers,
 * changes the potions and moves the cohort. Restart replaces the whole state by one read from the
 * saved text, so Shop() looks it up again at each call, and a reference taken before a restart
 * must not be used after it.
 */
#include <gmock/gmock.h>

#include "profile/TestProfile.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/ExperienceState.h"
#include "profile/shop/ShopState.h"
#include "profile/statistics/AnalyticsState.h"

namespace game {
namespace {

using configuration::GameDifficulty;

class ShopTest : public testing::Test {
protected:
    ShopState& Shop() { return *_profile->Shop; }
    void Complete(const char* chapter) {
        _profile->ChaptersProgression->UpdateProgression(chapter, 3, true, GameDifficulty::Normal);
    }
    // Names come in the order of Offers(), with a blank after each, so the expected texts end in a
    // blank too.
    std::string OpenOffers() {
        std::string names;
        for (const auto& offer : Shop().Offers()) {
            if (offer->Available().Get()) names += offer->Configuration().Name + " ";
        }
        return names;
    }

    TestProfile _profile;
};

// Doubled are the lots above the largest one bought: after {1, 0, 2} just lot 3 is left. Lot 0
// stays plain even without a purchase. The largest lot is doubled once more after it was bought,
// and a further purchase, be it lot 0 or 3, ends that.
TEST_F(ShopTest, GemsCountTwiceUntilALargerLotIsBought) {
    // Purchases in order: 0 is the smallest lot. Then what is doubled, from the smallest on.
    const struct {
        std::vector<std::size_t> purchases;
        std::string doubled;
    } cases[] = {{{}, ".222"},  {{0}, ".222"},    {{1}, "..22"},   {{1, 0, 2}, "...2"},
                 {{3}, "...2"}, {{3, 0}, "...."}, {{3, 3}, "...."}};
    for (const auto& [purchases, doubled] : cases) {
        // Restoring an empty snapshot clears the purchases of the case before.
        const ShopSnapshot nothing;
        Shop().Restore(&nothing);
        for (const auto lot : purchases) Shop().PurchaseHardLot(*Shop().HardCurrencyLots()[lot]);
        _profile.Restart();
        std::string shown;
        for (const auto& lot : Shop().HardCurrencyLots()) shown += lot->ShowX2().Get() ? '2' : '.';
        EXPECT_EQ(shown, doubled) << testing::PrintToString(purchases);
    }
}

TEST_F(ShopTest, CoinsAreWorthIdleTime) {
    const SoftCurrencyLot& lot = Shop().SoftCurrencyLots()[0];
    EXPECT_EQ(lot.Hours, 2) << "two and a half, to the even neighbour";
    EXPECT_EQ(lot.Value.Get(), 700);
    _profile->Experience->AddExperience(200);  // 2 coins a second
    // The row's 9000 seconds at 2 coins each make 18000; divided by the price of 10 that is the
    // rate of 1800 below.
    EXPECT_EQ(lot.Value.Get(), 18000);
    EXPECT_EQ(Shop().HardToSoftConversionRate().Get(), 1800);
}

TEST_F(ShopTest, OffersOfAGroupShutOutEachOther) {
    EXPECT_EQ(OpenOffers(), "Starter ");
    Complete("forest");
    EXPECT_EQ(OpenOffers(), "Starter cave ");
    // The tower offer has the same number 2 in its row as cave, so it stays shut while cave is
    // open.
    Complete("cave");
    EXPECT_EQ(OpenOffers(), "Starter cave ");
    // Product ids match whole and in either case: the row says Offer.Starter, while "offer" alone
    // finds nothing and gives index 0. The double dereference below relies on an offer being
    // found, as get_if gives null for another alternative.
    const auto starter = Shop().GetPurchasableByProductId("offer.starter");
    Shop().MarkOfferPurchased(**std::get_if<std::shared_ptr<ShopOffer>>(&starter));
    _profile.Restart();
    EXPECT_EQ(OpenOffers(), "cave ");
    EXPECT_EQ(Shop().GetPurchasableByProductId("gems.SMALL").index(), 1u);
    EXPECT_EQ(Shop().GetPurchasableByProductId("offer").index(), 0u);
}

TEST_F(ShopTest, PotionsFollowTheChapters) {
    const auto potions = [&] {
        std::string text;
        // Six slots: a filled one adds its potion in lower case and the count, an empty one a dot.
        for (const auto& slot : Shop().Potions()) {
            text += slot.Get() ? slot.Get()->Potion + std::to_string(slot.Get()->Configuration.Count) : ".";
        }
        return text;
    };
    EXPECT_EQ(potions(), "tonic1brew2....");
    Complete("forest");
    EXPECT_EQ(potions(), "brew5.....");
    EXPECT_TRUE(Shop().AnyPotionAvailable().Get());
}

TEST_F(ShopTest, TheCohortFollowsWhatWasPaidAndPlayed) {
    auto& analytics = *_profile->Analytics;
    const struct {
        float paid;
        int32_t cohort;
    } payments[] = {{9.5f, 1}, {2.5f, 1}, {38.5f, 2}};  // in all 10, 12, 50: halves are rounded to even
    EXPECT_EQ(analytics.Cohort().Get(), 0);
    // The sums before rounding are 9.5, 12 and 50.5; the first must round up to reach the step at
    // 10. With both chapters finished the second row of cohorts applies, where 50 gives 6.
    for (const auto& [paid, cohort] : payments) {
        analytics.AddSpends(paid);
        EXPECT_EQ(analytics.Cohort().Get(), cohort) << analytics.Spends().Get();
    }
    for (const char* chapter : {"forest", "cave"}) Complete(chapter);
    EXPECT_EQ(analytics.Cohort().Get(), 6);
}

TEST_F(ShopTest, TriesAndDeathsAreCountedByRaid) {
    auto& analytics = *_profile->Analytics;
    // Taken before the first raid, so it must follow what is counted later.
    const auto deaths = analytics.GetRaidDeaths(2);
    analytics.AddRaidEnd(2, false, 1, GameDifficulty::Normal);  // too early to count
    analytics.AddRaidEnd(2, false, 2, GameDifficulty::Normal);
    analytics.AddRaidEnd(2, false, 3, GameDifficulty::Normal);
    analytics.AddRaidEnd(2, true, 3, GameDifficulty::Normal);
    analytics.AddRaidEnd(4, false, 3, GameDifficulty::Normal);
    analytics.AddRaidEnd(4, false, 3, GameDifficulty::Hard);
    analytics.AddRaidStart(102);
    // Raid 2 on Hard is kept as 102, apart from raid 2 on Normal. A victory counts even at 1,
    // where a defeat doesn't.
    analytics.AddRaidEnd(2, true, 1, GameDifficulty::Hard);
    EXPECT_EQ(deaths.Get(), 2);
    EXPECT_EQ(analytics.GetRaidCompletions(2), 1);
    EXPECT_EQ(analytics.GetRaidCompletions(102), 1) << "on Hard";
    EXPECT_EQ(analytics.GetConsecutiveRaidTries(2, GameDifficulty::Normal), 4);
    EXPECT_EQ(analytics.GetConsecutiveRaidTries(3, GameDifficulty::Normal), 1);
    EXPECT_THROW(analytics.GetConsecutiveRaidTries(3, GameDifficulty::Nightmare), engine::GameError);
    EXPECT_EQ(analytics.GetRaidStarts(102), 1);
    _profile.Restart();
    EXPECT_EQ(_profile->Analytics->GetConsecutiveRaidTries(2, GameDifficulty::Normal), 4);
    EXPECT_EQ(_profile->Analytics->GetRaidStarts(102), 1) << "on Hard";
}

}  // namespace
}  // namespace game
