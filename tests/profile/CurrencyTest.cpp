/*
 * Checks the limits of the two currencies and how experience turns into level, progress and idle
 * rate. The currency test works on a whole profile, while the experience tests build the state
 * directly from rules, so they can choose their own level table. Saved values go in through
 * Restore and are compared with what the state then shows or stores.
 */
#include <gtest/gtest.h>

#include "profile/TestProfile.h"
#include "profile/currency/CurrencyState.h"
#include "profile/currency/ExperienceState.h"

namespace game {
namespace {

TEST(Currency, NeverSpendsMoreThanThereIs) {
    TestProfile profile;
    CurrencyState& currency = *profile->Currency;
    const CurrencySnapshot start{100, 7};
    currency.Restore(&start);

    EXPECT_FALSE(currency.WithdrawSoft(150));
    EXPECT_EQ(currency.Soft().Get(), 100);
    EXPECT_TRUE(currency.WithdrawHard(7));
    EXPECT_TRUE(currency.WithdrawHard(0));
    EXPECT_FALSE(currency.WithdrawHard(1));
    currency.RemoveSoft(150);
    EXPECT_EQ(currency.Soft().Get(), 0);

    currency.AddSoft(INT32_MAX);
    currency.AddSoft(5);
    EXPECT_EQ(currency.Soft().Get(), INT32_MAX);
}

TEST(Experience, MakesLevelsProgressAndIdleRate) {
    auto rules = TestRules();
    rules.Constants.PlayerLevels = {{0, 3, ""}, {100, 5, ""}, {300, 8, ""}};
    ExperienceState experience(rules);
    // With 150 experience the player is between the steps at 100 and 300, so progress is (150 -
    // 100) / (300 - 100) = 0.25. Past the last step it holds at 1.
    struct {
        int32_t experience, level;
        float progress, rate;
    } const cases[] = {{0, 1, 0, 3}, {99, 1, 0.99f, 3}, {150, 2, 0.25f, 5}, {300, 4, 1, 5}, {9999, 4, 1, 5}};
    for (const auto& expected : cases) {
        const ExperienceSnapshot saved{expected.experience, true};
        experience.Restore(&saved);
        EXPECT_EQ(experience.Level().Get(), expected.level) << expected.experience;
        EXPECT_FLOAT_EQ(experience.ProgressToNextLevel().Get(), expected.progress);
        EXPECT_EQ(experience.TimeRewardRate().Get(), expected.rate) << "the same as by climbing there";
    }
}

TEST(Experience, IsCappedOnceForOldProfiles) {
    const auto rules = TestRules();  // level 31 begins at 3000
    ExperienceState experience(rules);
    // The false flag marks a profile that was not capped yet: 3500 comes down to 3000 and the flag
    // is set. Once set, it lets the 3500 earned afterwards pass through a restore untouched.
    ExperienceSnapshot saved{3500, false};
    experience.Restore(&saved);
    EXPECT_EQ(experience.Store(), (ExperienceSnapshot{3000, true}));
    experience.AddExperience(500);
    saved = experience.Store();
    experience.Restore(&saved);
    EXPECT_EQ(experience.Experience().Get(), 3500);

    EXPECT_EQ(experience.CommitCompletedJourney("forest"), 50);
    EXPECT_EQ(experience.CommitCompletedJourney("nowhere"), 0);
    EXPECT_EQ(experience.Experience().Get(), 3550);
}

}  // namespace
}  // namespace game
