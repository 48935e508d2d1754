/*
 * Draws from a weighted collection, first with scripted fractions to pin the borders between
 * entries, then with a seeded generator that empties it.
 */
#include <gmock/gmock.h>

#include "framework/random/WeightedCollection.h"

namespace framework {
namespace {

struct Scripted final : engine::IRandom {
    explicit Scripted(double f) : fraction(f) {}
    double Fraction() override { return fraction; }
    double fraction;
};

TEST(WeightedCollection, DrawsInProportionToTheWeights) {
    const auto letters =
        ToWeightedCollection(std::string("abcd"), [](char c) { return c == 'b' ? 0.0f : 1.0f; });
    // The weights 1, 0, 1, 1 add up to 3. A fraction of 0.33 lands at 0.99, still within a, while
    // 0.34 lands at 1.02 and goes to c, since b has no width.
    for (auto [fraction, drawn] : {std::pair{0.0, 'a'}, {0.33, 'a'}, {0.34, 'c'}, {0.66, 'c'}, {0.99, 'd'}}) {
        Scripted random(fraction);
        EXPECT_EQ(letters.PeekRandom(random), drawn) << fraction;
    }
}

TEST(WeightedCollection, RemovingDrawsGiveEachEntryOnceAndThenNothing) {
    WeightedCollection<int> numbers;
    for (int i = 1; i <= 4; ++i) numbers.Add(i, static_cast<float>(i));
    numbers.Add(9, 0);
    engine::Random random(5);
    std::vector<int> drawn;
    for (int i = 0; i < 5; ++i) drawn.push_back(numbers.PeekRandomAndRemove(random));
    // Four draws take the four weighted entries. The fifth finds no weight left and gives the
    // default int, 0, while the entry 9 of weight zero stays behind.
    EXPECT_THAT(drawn, testing::UnorderedElementsAre(1, 2, 3, 4, 0));
    EXPECT_THAT(numbers.Entries(), testing::ElementsAre(9));
}

}  // namespace
}  // namespace framework
