/*
 * Checks how a layout is picked for a stage, first in ordinary runs and then in events that divide
 * their levels among tile sets. Picking is random, so the tests draw many times and compare the
 * set of names that came up with the set that is allowed. The generators have fixed seeds, which
 * makes each failure repeatable.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/core/IRandom.h"
#include "journey/StageLayouts.h"

namespace game {
namespace {

configuration::RaidsTable::Stage StageWith(std::vector<std::string> layouts) {
    configuration::RaidsTable::Stage stage;
    stage.Levels = std::move(layouts);
    return stage;
}

template <class F>
std::set<std::string> DrawnBy(F draw) {
    std::set<std::string> drawn;
    // A hundred draws make a gap all but impossible: with three equally likely names, a given one
    // is missed with a chance of (2/3)^100, about 2 in 10^18.
    for (int i = 0; i < 100; ++i) drawn.insert(draw());
    return drawn;
}

using Names = std::set<std::string>;

TEST(StageLayouts, PlaysWhatIsNewAndThenAnythingAgain) {
    engine::Random random(1);
    // Capitals and blanks are there on purpose: names must come out trimmed and in lower case, or
    // they would never match those already played.
    const auto stage = StageWith({"Meadow", " pond ", "mill"});
    LayoutRows rows;
    const auto after = [&](std::vector<std::string> played, const std::string& wished = "") {
        return DrawnBy([&] { return PickLayout(stage, rows, played, wished, random); });
    };
    EXPECT_EQ(after({}), (Names{"meadow", "pond", "mill"}));
    EXPECT_EQ(after({"meadow", "mill"}), Names{"pond"});
    EXPECT_EQ(after({"meadow", "pond", "mill"}), (Names{"meadow", "pond", "mill"}));
    EXPECT_EQ(after({}, "Mill "), Names{"mill"});
    EXPECT_EQ(after({"meadow", "mill"}, "castle"), Names{"pond"});

    // Two names may stand for one room. "first" shares "garden" with "meadow" and "second" shares
    // "water" with "pond", so having played the first pair uses up the other two. "mill" has no
    // row and counts as a room of its own.
    for (const char* name : {"first", "second", "meadow", "pond"}) rows[name];
    rows["first"].LevelObjectsConfig = rows["meadow"].LevelObjectsConfig = "garden";
    rows["second"].LevelObjectsConfig = rows["pond"].LevelObjectsConfig = "water";
    EXPECT_EQ(after({"first", "second"}), Names{"mill"}) << "the only room that is new";
    EXPECT_EQ(after({"first", "second", "mill"}), Names{"meadow"}) << "its room was longest ago";
    EXPECT_EQ(PickLayout(StageWith({}), rows, {}, "", random), "");
}

TEST(StageLayouts, AnEventsChoiceLastsForItsPartOfTheStages) {
    configuration::EventsReworkTable::EventsRework event;
    event.Name = "trial";
    event.Tilesets = "forest,ice";
    event.RandomLevelsPerTileset = 3;
    configuration::EventsReworkConfiguration events;
    events.EventsReworkStages["first"].EventId = "trial";
    events.EventsReworkStages["first"].StagesInTileSet = 2;

    engine::Random random(1);
    const auto stage = StageWith({"l1", "l2", "l3", "l4"});
    // "ice" is the second of two tile sets, so of four layouts it gets the second half. A stage
    // with just two is not divided, and both may be drawn.
    const TilesetBlock ice(events, event, "ice");
    EXPECT_EQ(DrawnBy([&] { return ice.PickLayout(stage, random); }), (Names{"l3", "l4"}));
    EXPECT_EQ(DrawnBy([&] { return ice.PickLayout(StageWith({"l1", "l2"}), random); }), (Names{"l1", "l2"}));

    // The first block takes levels 0 to 3 and is one longer than the three asked for. The next
    // starts at level 4 with three left, and level 7 begins another.
    const std::vector<std::pair<int, int>> leftAt{{0, 4}, {1, 3}, {2, 2}, {3, 1}, {4, 3}, {7, 3}};
    for (const auto& [level, left] : leftAt) EXPECT_EQ(ice.LevelsLeft(level), left) << level;
    // A length of zero must still give an answer: one level is left. A new block is made to take
    // in the changed event.
    event.RandomLevelsPerTileset = 0;
    EXPECT_EQ(TilesetBlock(events, event, "ice").LevelsLeft(5), 1);
}

}  // namespace
}  // namespace game
