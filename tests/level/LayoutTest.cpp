/*
 * Builds small rooms from text pictures and XML tile sets and checks where their parts end up. A
 * picture names its tile set, loading turns it into a LevelObjectsConfig, and spawning that under
 * a scene object calls the handlers and returns a map of cells. The fixture writes the files and
 * turns maps into text that can be compared at a glance. Broken input is followed through the log,
 * since loading must still give a room.
 */
#include "configuration/constants/Layers.h"
#include "configuration/rules/Enemies.h"
#include "engine/RegisterComponents.h"
#include "framework/SceneTest.h"
#include "level/layout/LevelEnemiesConfig.h"
#include "level/layout/LevelObjectsConfig.h"

namespace game {
namespace {

using engine::SceneObject;
using testing::ElementsAre;
using testing::HasSubstr;

// Cells of 2 × 1 metres; cell (0, 0) is at (10, 0, 0).
constexpr const char* Tiles = R"(<object>
    <LevelGridPivot cell-scale="2 1" grid-offset="10 0 0"/>
    <object name="Floor">
        <LevelBlockMetaData kind="Floor"/>
        <BoxCollider centre="0 -0.5 0" size="1.8 1 0.9"/>
    </object>
    <object name="Wall" layer="Wall">
        <LevelBlockMetaData kind="WallSingle"/><BoxCollider centre="0 0.5 0" size="2 1 1"/>
    </object>
    <object name="Pond" layer="Water">
        <LevelBlockMetaData kind="Water"/><BoxCollider size="2 1 1"/>
    </object>
    <object name="Gates"><LevelBlockMetaData kind="Gates"/></object>
    <object name="Edge" layer="Border">
        <LevelBlockMetaData kind="BorderSide"/><BoxCollider centre="0 0.5 0" size="1.9 1 1"/>
    </object>
</object>)";

class LayoutTest : public framework::SceneTest {
protected:
    // Layer names and components are registered before the first load, because the tile set refers
    // to both by name. The level starts away from the origin; tests that compare places move it
    // back.
    LayoutTest() {
        configuration::Constants::Layers::SetNames();
        engine::RegisterComponents();
        Write("layouts/tiles/set.xml", Tiles);
        level->SetPosition({100, 0, 0});
    }
    // Each call writes over the same room file, so what a test loads depends on its latest
    // picture.
    std::shared_ptr<const LevelObjectsConfig> Load(const std::string& picture) {
        Write("layouts/room.txt", picture);
        return resources.Load<LevelObjectsConfig>("layouts/room");
    }
    // Rows are joined with '/', each as long as the map is wide. A map of four cells and width 2
    // reads like "../.#".
    std::string Kinds(const LevelObjectsMap& map) const {
        std::string rows;
        for (std::size_t i = 0; i < map.Cells.size(); ++i) {
            if (i && i % std::size_t(map.Width()) == 0) rows += '/';
            // The value of Kind is the index into these five signs: 0 gives '.', 3 gives '#', 4
            // gives '~'. A change to the order of the kinds must be made here too.
            rows += ".?B#~"[int(map.Cells[i].Kind)];
        }
        return rows;
    }

    engine::Handle<SceneObject> level = SceneObject::Create("Level");
};

TEST_F(LayoutTest, CellsAndPositionsTranslateWithHalvesGoingToTheEvenCell) {
    LevelSetObjectsConfig set;
    set.CellScale = {2, 1};
    set.GridOffset = {10, 3, -1};
    EXPECT_EQ(set.CellCoordPosition({2, 5}), glm::vec3(14, 3, 4));
    // The height is ignored. For x = 15 the sum is (15 - 10) / 2 = 2.5, which goes to 2, while 17
    // gives 3.5 and goes to 4. For z = 1.5 it is 1.5 + 1 = 2.5, again 2. In the last case -0.5
    // goes to 0.
    for (const auto& [position, cell] : {std::pair(glm::vec3(15, 9, 1.5f), IntCoord{2, 2}),
                                         {{17, 0, 2.5f}, {4, 4}},
                                         {{9, 0, -1.5f}, {0, 0}}}) {
        EXPECT_EQ(set.PositionToCellCoord(position), cell) << cell.ToText();
    }
}

TEST_F(LayoutTest, PlacesARoomAndTellsWhere) {
    // The middle of the picture is cell (0, 0), and its top line has the highest z. H is in the
    // middle column of the bottom line, so its cell is (0, -1) and its place x = 10 + 0 * 2, z =
    // -1. The gates at (1, 1) come to x = 12, z = 1.
    const auto room = Load("tiles: set\n\n...G.\na..~a\n1#HA2\n");
    std::vector<std::string> told;
    const auto tell = [&](const char* what) {
        // The inner function keeps the pointer and not the text. Literals may be stored as
        // handlers, but a name taken from an object has to be used at once, as the calls below do.
        return [&told, what](const glm::vec3& at) {
            told.push_back(std::string(what) + " " + std::to_string(int(at.x)) + " " +
                           std::to_string(int(at.z)));
        };
    };
    LevelObjectsConfig::Handlers handlers;
    handlers.Player = tell("hero");
    handlers.Devil = tell("devil");
    handlers.SpawnPoints = [&](const std::vector<engine::Handle<SceneObject>>& points) {
        for (const auto& point : points) tell(point->Name().c_str())(point->LocalPosition());
    };
    handlers.Saw = [&](const glm::vec3& begin, const glm::vec3& end) {
        tell("from")(begin);
        tell("to")(end);
    };
    handlers.Gate = [&](SceneObject& gates) { tell(gates.Name().c_str())(gates.LocalPosition()); };
    engine::Bounds bounds;
    handlers.LocalBounds = [&](const engine::Bounds& found) { bounds = found; };
    level->SetPosition({0, 0, 0});
    const LevelObjectsMap map = room->SpawnLevelObjects(*level, handlers);

    // The order matters as well as the places. The digits 1 and 2 become spawn points 0 and 1, and
    // the two signs "a" become one saw that goes from the left one to the right one.
    EXPECT_THAT(told, ElementsAre("hero 10 -1", "devil 12 -1", "SpawnPoint0 6 -1", "SpawnPoint1 14 -1",
                                  "from 6 0", "to 14 0", "Gates 12 1"));
    EXPECT_THAT(log.lines, testing::IsEmpty());
    // The edges stand at cells -3 and 3, with their middles at x = 4 and x = 16. Half an edge is
    // added on either side: 12 + 1.9 = 13.9.
    EXPECT_FLOAT_EQ(bounds.Size().x, 13.9f);  // from edge to edge
    // The near end first. What blocks outranks the floor below it.
    EXPECT_EQ(Kinds(map), "......./B.#...B/B...~.B/B.....B/.......");
    // The first and the last index must be opposite corners, so that coordinates and indices agree
    // over the whole map.
    EXPECT_EQ(map.IndexToCoord(0), map.CoordMin);
    EXPECT_EQ(map.CoordToIdx(map.CoordMax), int(map.Cells.size()) - 1);
}

TEST_F(LayoutTest, MerchantStandsLeftOfTheLastGates) {
    LevelObjectsConfig room;
    room.LevelSetObjectsConfig = resources.Load<LevelSetObjectsConfig>("layouts/tiles/set");
    // The name decides, not the kind: "GATES" finds the piece "Gates" in spite of its capitals,
    // and the entry of kind Gates with an unknown name is passed over. The last real gates are at
    // (3, 1), so x = 10 + 3 * 2 = 16. One cell of 2 metres to the left is 14.
    room.LevelObjectsInstances = {{LevelObjectKind::Default, "GATES", {{{0, 2}, 0}, {{3, 1}, 90}}},
                                  {LevelObjectKind::Gates, "nothing", {{{9, 9}, 0}}}};
    glm::vec3 merchant{0};
    LevelObjectsConfig::Handlers handlers;
    handlers.Merchant = [&](const glm::vec3& at) { merchant = at; };
    level->SetPosition({0, 0, 0});
    const LevelObjectsMap map = room.SpawnLevelObjects(*level, handlers);
    EXPECT_EQ(merchant, glm::vec3(14, 0, 1));
    // Gates without colliders leave a map of one cell.
    EXPECT_THAT(log.lines, ElementsAre("Level colliders not found!"));
    EXPECT_EQ(map.Cells.size(), 1u);
}

TEST_F(LayoutTest, APlaceBringsPiecesOfItsOwnAndLeavesTheRest) {
    // The piece bears the name of the usual wall but sits on the Water layer. When the place is
    // given, it stands in for that wall, and pieces the place lacks still come from the room's own
    // tiles.
    Write("layouts/places/fen.xml", R"(<object>
        <object name="wall" layer="Water"><LevelBlockMetaData/><BoxCollider size="2 1 1"/></object>
    </object>)");
    const auto place = resources.Load<LevelSetObjectsConfig>("layouts/places/fen");
    const auto room = Load("tiles: set\n\n.#.G.\n..HA.\n");
    const std::string usual = Kinds(room->SpawnLevelObjects(*level, {}));
    // Without a wall in the usual room, the replacement below would change nothing and the
    // comparison would prove nothing.
    EXPECT_EQ(std::ranges::count(usual, '#'), 1);

    std::string expected = usual;
    std::ranges::replace(expected, '#', '~');
    const engine::Handle fen = SceneObject::Create("Fen");
    EXPECT_EQ(Kinds(room->SpawnLevelObjects(*fen, {}, place.get())), expected);
}

TEST_F(LayoutTest, ARoomCanBeBuiltOfOtherTiles) {
    Write("layouts/tiles/ice.xml", R"(<object><LevelGridPivot cell-scale="3 3"/></object>)");
    const auto own = Load("tiles: set\n\n.1.G.\n..HA.\n");
    // No file is written under this path. The folder "ice" picks the tiles for the picture "room",
    // and the room loaded before keeps its own.
    const auto other = resources.Load<LevelObjectsConfig>("layouts/ice/room");
    EXPECT_EQ(own->LevelSetObjectsConfig->CellScale, glm::vec2(2, 1));
    EXPECT_EQ(other->LevelSetObjectsConfig->CellScale, glm::vec2(3, 3));
    EXPECT_EQ(other->SpawnPoints.size(), 1u);
    EXPECT_THAT(log.lines, testing::IsEmpty());
}

TEST_F(LayoutTest, ABrokenRoomIsReportedOnceAndReplaced) {
    const auto room = Load("tiles: set\n\n..?..\n");
    EXPECT_THAT(log.lines, ElementsAre(HasSubstr("layouts/room.txt:3:3: \"?\" means nothing")));
    EXPECT_EQ(room->SpawnPoints.size(), 8u);
    EXPECT_NE(room->LevelSetObjectsConfig, nullptr);

    // Cleared so that the first room's message is not among those looked at below. A tile set that
    // doesn't exist and a picture that doesn't exist must both lead to a usable room, not to null.
    log.lines.clear();
    Write("layouts/other.txt", "tiles: gone\n\n.G.\nHA.\n");
    EXPECT_NE(resources.Load<LevelObjectsConfig>("layouts/other"), nullptr);
    EXPECT_NE(resources.Load<LevelObjectsConfig>("layouts/missing"), nullptr);
    EXPECT_THAT(log.lines, testing::Contains(HasSubstr("there is no tile set \"gone\"")));
}

TEST(LevelEnemiesConfig, ListsTaggedEnemiesFirst) {
    configuration::EnemiesConfiguration rules;
    for (const auto& [name, tag] : {std::pair("wolf", ""), {"ogre", "boss"}, {"bat", ""}, {"imp", "air"}}) {
        configuration::EnemiesTable::Enemy enemy;
        enemy.View = std::string(name) + "_grey";
        enemy.Tag = tag;
        rules.Enemies.Add(name, enemy);
    }
    LevelEnemiesConfig config;
    config.Build(rules);
    std::string names;
    for (const auto& entry : config.Enemies()) names += entry.Name + ":" + entry.Resource + " ";
    // Neither the order of adding nor the tag's text decides: "imp" comes before "ogre" although
    // "air" was added last. Within the tagged and the untagged group, names are sorted. They
    // appear in capitals, while the resource keeps the spelling of View.
    EXPECT_EQ(names, "IMP:imp_grey OGRE:ogre_grey BAT:bat_grey WOLF:wolf_grey ");
}

}  // namespace
}  // namespace game
