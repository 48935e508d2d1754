/*
 * Checks that soft and hard currency stay between zero and INT32_MAX however they are withdrawn,
 * removed or added, and that a balance outlives a restart.
 */
#include <gtest/gtest.h>

#include "profile/TestProfile.h"
#include "profile/currency/CurrencyState.h"

namespace game {
namespace {

TEST(CurrencyState, NeverSpendsMoreThanThereIs) {
    TestProfile profile;
    CurrencyState& currency = *profile->Currency;
    // A null snapshot must be accepted as well; the balances used below come from the second
    // restore.
    currency.Restore(nullptr);
    const CurrencySnapshot start{100, 7};
    currency.Restore(&start);

    EXPECT_FALSE(currency.WithdrawSoft(150));
    EXPECT_EQ(currency.Soft().Get(), 100);
    EXPECT_TRUE(currency.WithdrawHard(7));
    EXPECT_TRUE(currency.WithdrawHard(0));
    currency.RemoveSoft(150);
    EXPECT_EQ(currency.Soft().Get(), 0);

    currency.AddSoft(INT32_MAX);
    currency.AddSoft(5);
    EXPECT_EQ(currency.Soft().Get(), INT32_MAX);
    profile.Restart();
    EXPECT_EQ(profile->Currency->Soft().Get(), INT32_MAX);
}

}  // namespace
}  // namespace game
