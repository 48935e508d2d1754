/*
 * Random picks are made repeatable by a source that returns one fixed fraction, so each
 * expectation can be worked out by hand. Intervals and weighted texts both draw from it through
 * the IRandom interface.
 */
#include <gmock/gmock.h>

#include "configuration/rules/ValueTypes.h"
#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"

using namespace configuration;

namespace {

struct FixedRandom final : engine::IRandom {
    double fraction = 0;
    explicit FixedRandom(double f) : fraction(f) {}
    double Fraction() override { return fraction; }
};

TEST(Interval, IsPickedWithoutItsUpperEndWhenWhole) {
    FixedRandom lowest(0), highest(0.999999);
    EXPECT_EQ(PeekRandom(IntegerInterval{1, 3}, lowest), 1);
    // The upper end is left out: the two candidates are 1 and 2, and even 0.999999 stops at 2.
    // Equal ends still give that value.
    EXPECT_EQ(PeekRandom(IntegerInterval{1, 3}, highest), 2);
    EXPECT_EQ(PeekRandom(IntegerInterval{3, 3}, highest), 3);
    EXPECT_EQ(PeekRandom(FloatInterval{2.5f, 2.5f}, highest), 2.5f);
    try {
        PeekRandom(IntegerInterval{5, 2}, lowest);
        FAIL();
    } catch (const engine::GameError& error) {
        EXPECT_STREQ(error.what(),
                     "Cannot peek random value from interval: minValue '5' is greater than maxValue '2'");
    }
}

TEST(StringsWithWeight, ArePickedByWeight) {
    const StringsWithWeight texts{{{"never", 0}, {"often", 3}, {"rarely", 1}}};
    // The weights add up to 4, and a bound belongs to the entry before it: 0.75 lands on 3, still
    // "often", while 0.76 lands on 3.04, "rarely". Zero therefore hits even the weightless first
    // entry.
    const struct {
        double fraction;
        const char* text;
    } draws[] = {{0, "never"}, {0.01, "often"}, {0.75, "often"}, {0.76, "rarely"}, {0.9999, "rarely"}};
    for (const auto& [fraction, text] : draws) {
        FixedRandom random(fraction);
        EXPECT_EQ(texts.PeekRandom(random), text) << fraction;
    }
    FixedRandom random(0.5);
    EXPECT_EQ((StringsWithWeight{{{"a", 0}, {"b", 0}}}.PeekRandom(random)), "a");
    EXPECT_THROW(StringsWithWeight{}.PeekRandom(random), engine::GameError);
}

}  // namespace
