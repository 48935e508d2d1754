#include <gmock/gmock.h>

#include <algorithm>
#include <glm/geometric.hpp>
#include <map>

#include "engine/core/GameError.h"
#include "engine/core/IRandom.h"

namespace {

using engine::Random;

struct Scripted final : engine::IRandom {
    explicit Scripted(double value) : fraction(value) {}
    double Fraction() override { return fraction; }
    double fraction;
};

TEST(Random, SeedsGiveTheSameNumbersInEveryBuild) {
    Random random(7);
    const int32_t expected[] = {38, 1, 90, 58};
    for (const int32_t number : expected) EXPECT_EQ(random.Range(0, 100), number);
}

TEST(Random, RangesReachTheirEnds) {
    Scripted lowest(0), highest(0x1.FFFFFFFFFFFFFp-1);
    EXPECT_EQ(lowest.Range(-3, 5), -3);
    EXPECT_EQ(highest.Range(-3, 5), 4);
    EXPECT_EQ(highest.Range(INT32_MIN, INT32_MAX), INT32_MAX - 1);
    EXPECT_EQ(highest.Range(3, 3), 3);
    EXPECT_EQ(lowest.Range(0.5f, 2.0f), 0.5f);
    EXPECT_EQ(highest.Range(0.5f, 2.0f), 2.0f);
    EXPECT_THROW(lowest.Range(5, 2), engine::GameError);
}

TEST(Random, SpreadsEvenly) {
    Random random(1);
    constexpr int draws = 60000;
    std::map<std::vector<int>, int> orders;
    int innerDisc = 0;
    for (int i = 0; i < draws; ++i) {
        std::vector<int> list{1, 2, 3};
        random.Shuffle(list);
        ++orders[list];
        innerDisc += glm::length(random.InUnitDisc()) < 0.5f;
    }
    ASSERT_EQ(orders.size(), 6u);
    for (auto& [order, count] : orders) EXPECT_NEAR(count, draws / 6, 400);
    EXPECT_NEAR(innerDisc, draws / 4, 500);
}

TEST(Random, PicksFromLists) {
    const std::vector<std::string> names{"a", "b"};
    EXPECT_EQ(Scripted(0.5).Pick(names), "b");
    const std::vector<int> none;
    EXPECT_THROW(Scripted(0).Pick(none), engine::GameError);
}

TEST(Random, MakesUuids) {
    Random random(Random::NewSeed());
    const std::string first = NewUuid(random), second = NewUuid(random);
    const char* shape = "[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}";
    EXPECT_THAT(first, testing::MatchesRegex(shape));
    EXPECT_NE(first, second);
}

}  // namespace
