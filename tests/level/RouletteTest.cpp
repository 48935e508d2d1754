/*
 * Checks that drawing with the list of earlier winners empties the wheel without repeats, and that
 * weight decides how early a sector tends to come.
 */
#include <gmock/gmock.h>

#include "level/choices/RouletteSector.h"

namespace game {
namespace {

// Sectors beyond the end of the list keep their default weight; the list must not be longer than
// the array.
RouletteSectors WithWeights(std::initializer_list<float> weights) {
    RouletteSectors sectors;
    std::size_t i = 0;
    for (const float weight : weights) sectors[i++].Weight = weight;
    return sectors;
}

TEST(Roulette, WinsEachPrizeOnceWhateverItsWeight) {
    engine::Random random(3);
    for (const auto& sectors : {WithWeights({0.9f, 0.5f, 0.9f, 0.9f, 0.9f, 0.5f, 0.25f, 0.1f}),
                                WithWeights({}), WithWeights({-1, 2})}) {
        // The growing list goes back into each draw, so eight draws must give eight different
        // indices, even with weights of -1 or 2.
        std::vector<std::size_t> won;
        while (won.size() < sectors.size()) won.push_back(DrawRouletteSector(sectors, won, random));
        EXPECT_THAT(won, testing::UnorderedElementsAre(0, 1, 2, 3, 4, 5, 6, 7));
    }
}

TEST(Roulette, BringsHeavierPrizesFirst) {
    engine::Random random(3);
    const auto sectors = WithWeights({0.9f, 0.1f, 0, 0, 0, 0, 0, 0});
    int first = 0;
    constexpr int Draws = 2000;
    for (int i = 0; i < Draws; ++i) first += DrawRouletteSector(sectors, {}, random) == 0;
    // The second one takes part in a ninth of the draws and then wins half of them.
    EXPECT_NEAR(first / double(Draws), 1 - 1 / 18.0, 0.02);
}

}  // namespace
}  // namespace game
