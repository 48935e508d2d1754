/*
 * Checks the arithmetic and the number texts that must come out the same everywhere: rounding to
 * whole numbers, sums that stop at the ends of their range, strict parsing, and Decimal for exact
 * prices. ReadRealPortably is held against ReadReal on a list of odd texts and on thousands of
 * random numbers. The random numbers start from a fixed seed, so every run sees the same ones.
 */
#include <gtest/gtest.h>

#include <bit>
#include <cmath>
#include <cstdio>
#include <limits>
#include <random>
#include <string>
#include <vector>

#include "engine/core/Decimal.h"
#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/ReadReal.h"

namespace {

using namespace engine;

constexpr auto lowest = std::numeric_limits<int32_t>::min();
constexpr auto highest = std::numeric_limits<int32_t>::max();

TEST(Numbers, RealToWhole) {
    struct Case {
        double value;
        int32_t round, floor, ceiling, truncate;
    };
    // Round sends halves to the even neighbour: 2.5 gives 2 and 3.5 gives 4. The product 0.29f *
    // 100 is rounded as a float to exactly 29; worked out in double it would be 28.9999992 and its
    // floor 28. Values out of range stop at the nearest end, and NaN gives 0.
    const Case cases[] = {
        {2.5, 2, 2, 3, 2},
        {3.5, 4, 3, 4, 3},
        {-2.5, -2, -3, -2, -2},
        {-0.5, 0, -1, 0, 0},
        {0.29f * 100, 29, 29, 29, 29},
        {1e10, highest, highest, highest, highest},
        {-INFINITY, lowest, lowest, lowest, lowest},
        {NAN, 0, 0, 0, 0},
    };
    for (auto& [value, round, floor, ceiling, truncate] : cases) {
        EXPECT_EQ(Round(value), round) << value;
        EXPECT_EQ(Floor(value), floor) << value;
        EXPECT_EQ(Ceiling(value), ceiling) << value;
        EXPECT_EQ(Truncate(value), truncate) << value;
    }
}

TEST(Numbers, SumsStopAtTheEnds) {
    EXPECT_EQ(AddSaturated(highest, 1), highest);
    EXPECT_EQ(AddSaturated(lowest, -1), lowest);
    // The true result, 2147483648, is one more than fits. Negating the second number and adding
    // would overflow before the check.
    EXPECT_EQ(SubtractSaturated(0, lowest), highest);
    EXPECT_EQ(SubtractSaturated(lowest, 1), lowest);
    EXPECT_EQ(AddSaturated(highest, lowest), -1);
    EXPECT_EQ(AddSaturated(std::numeric_limits<int64_t>::max(), int64_t{5}),
              std::numeric_limits<int64_t>::max());
}

TEST(Numbers, ReadsWholeTextsOnly) {
    EXPECT_EQ(ParseNumber<int32_t>("+7"), 7);
    EXPECT_EQ(ParseNumber<int64_t>("-9223372036854775808"), std::numeric_limits<int64_t>::min());
    EXPECT_EQ(ParseNumber<float>("1e3"), 1000.0f);
    // One leading plus is allowed, but no spaces, no fraction, no hexadecimal and nothing beyond
    // the range.
    for (const char* text : {"", "+", "+-7", " 7", "7 ", "7.5", "0x7", "2147483648"}) {
        EXPECT_EQ(ParseNumber<int32_t>(text), std::nullopt) << text;
    }
    for (const char* text : {"nan", "inf", "-infinity", "1e39"}) {
        EXPECT_EQ(ParseNumber<float>(text), std::nullopt) << text;
    }
}

template <class T>
void ExpectTheSameByOlderMeans(const std::string& text) {
    // Both start from the same value, so they still agree if a number out of range leaves them
    // untouched.
    T usual = 7, portable = 7;
    const std::errc result = ReadReal(text, usual);
    EXPECT_EQ(ReadRealPortably(text, portable), result) << text;
    // Without a number there is no value to compare. One out of range goes on, as both must then
    // hold the same.
    if (result == std::errc::invalid_argument) return;
    EXPECT_EQ(FormatNumber(portable), FormatNumber(usual)) << text;
}

TEST(Numbers, AreTheSameWhereTheLibraryReadsOnlyWholeOnes) {
    // Includes numbers that one type holds and the other doesn't: 1e39 is too large for a float
    // alone, 1e-50 too small for it alone, and 1e400 too large for both.
    std::vector<std::string> texts = {"",       "-",      ".",       "1.",    ".5",   "-0",    "00",   "+1",
                                      " 1",     "1 ",     "1,5",     "0x10",  "1-1",  "1e",    "1e+",  "2E+2",
                                      "0e-400", "1e-400", "-1e-400", "1e400", "1e39", "1e-42", "1e-50"};
    std::mt19937_64 random(7);
    for (int i = 0; i < 20000; ++i) {
        const auto bits = random();
        const double number =
            i % 2 == 0 ? std::bit_cast<double>(bits) : std::bit_cast<float>(static_cast<uint32_t>(bits));
        char text[40];
        std::snprintf(text, sizeof text, "%.*e", i % 20, number);
        // Random bits may also form infinity or NaN, which printf writes as words.
        if (std::isfinite(number)) texts.push_back(text);
    }
    for (const std::string& text : texts) {
        ExpectTheSameByOlderMeans<float>(text);
        ExpectTheSameByOlderMeans<double>(text);
    }
}

// For texts known to be numbers; value() throws on any other.
Decimal D(const char* text) { return Decimal::Parse(text).value(); }

TEST(Decimal, CountsPricesExactly) {
    EXPECT_EQ(D("0.1") + D("0.2"), D("0.3"));
    EXPECT_EQ(D("4.99") * 3, D("14.97"));
    // 300 / 0.75 is exactly 400. The slightest excess in the division would make the ceiling 401.
    EXPECT_EQ((Decimal(300) / (Decimal(1) - Decimal(25) / 100)).Ceiling(), Decimal(400));
    // Rounds up to a tenth: 49.9 / 0.5 is 99.8, its ceiling 100, and a tenth of that is 10.
    EXPECT_EQ((D("4.99") * 10 / D("0.5")).Ceiling() / 10, Decimal(10));
    EXPECT_EQ(D("-1.5").Ceiling(), Decimal(-1));
    // A half goes away from zero, unlike in Round for whole numbers above.
    EXPECT_EQ(D("-2.345").Round(2), D("-2.35"));
    EXPECT_LT(D("4.99"), Decimal(5));
    EXPECT_FALSE(D("4.99").IsWhole());
    EXPECT_THROW(Decimal(1) / 0, GameError);
    EXPECT_THROW(D("999999999999999999999999") * 1000, GameError);
}

TEST(Decimal, ReadsAndWritesText) {
    for (const char* text : {"0", "4.99", "-0.000000000001", "123456789012345678901234"}) {
        EXPECT_EQ(D(text).ToText(), text);
    }
    EXPECT_EQ(D("5.00").ToText(), "5");
    EXPECT_EQ(D(".5").ToText(2), "0.50");
    // The last one has 25 digits, one more than the longest accepted above.
    for (const char* text : {"", ".", "-", "4,99", "1e3", "4.9.9", "--4", "1234567890123456789012345"}) {
        EXPECT_FALSE(Decimal::Parse(text)) << text;
    }
}

}  // namespace
