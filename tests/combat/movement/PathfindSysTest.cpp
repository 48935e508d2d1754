/*
 * Checks how walkers are led to a target through rooms drawn as text. A drawing becomes a map of
 * cells, PathfindSys writes the next direction into a shared component, and the test itself moves
 * the walker and updates again. The updates pass a time of 0, so what happens depends on the
 * number of frames and not on seconds.
 */
#include "combat/CombatTest.h"
#include "combat/movement/PathfindSys.h"

namespace game {
namespace {

// Cells are 1 metre wide with their centres at whole coordinates; Y of a cell is z in the world.
// Rounding picks the nearest centre, so x = 0.6 is already cell 1.
struct Squares final : ICellCoordProvider {
    glm::vec3 CellCoordPosition(IntCoord coord) const override { return {coord.X, 0, coord.Y}; }
    IntCoord PositionToCellCoord(const glm::vec3& position) const override {
        return {static_cast<int>(std::lround(position.x)), static_cast<int>(std::lround(position.z))};
    }
};

// A room drawn with '#' for walls, its last line at z = 0.
struct Room {
    // Needs at least one line, and lines of equal length, as the width is taken from the first.
    // CoordMax is the last valid cell, hence the - 1.
    explicit Room(const std::vector<std::string>& lines) {
        map.CoordMax = {static_cast<int>(lines[0].size()) - 1, static_cast<int>(lines.size()) - 1};
        // Runs from the last line to the first, so that the cells are stored row by row with
        // rising z.
        for (auto line = lines.rbegin(); line != lines.rend(); ++line) {
            for (const char cell : *line) {
                map.Cells.push_back({cell == '#' ? LevelCellKind::Wall : LevelCellKind::Default});
            }
        }
    }
    LevelObjectsMap map;
};

class PathfindSysTest : public CombatTest {
protected:
    static Handle<SceneObject> Somebody(float x, float z) {
        const auto object = SceneObject::Create("somebody");
        object->SetPosition({x, 0, z});
        return object;
    }
    // Walks cell by cell. Empty when there is no way.
    std::vector<IntCoord> Way(const std::vector<std::string>& lines, IntCoord from, IntCoord to) {
        const Room room(lines);
        PathfindSys system(squares, level, room.map);
        const auto target = Somebody(to.X, to.Y), walker = Somebody(from.X, from.Y);
        system.StartPathTargetAct(target);
        system.StartPathWalkerAct(walker, direction);
        std::vector<IntCoord> way;
        // The limit ends the loop when there is no way, or when the walker goes round in circles.
        for (int i = 0; i < 100; ++i) {
            system.OnUpdate(0);
            // Zero means a frame of waiting or no way at all; the two can't be told apart here, so
            // it just tries again.
            if (direction->Val == glm::vec2(0)) continue;
            // A diagonal direction has parts of about 0.71, which round to 1, so one step always
            // ends on the centre of a neighbouring cell.
            const glm::vec2 step = glm::round(direction->Val);
            walker->SetPosition(walker->Position() + glm::vec3(step.x, 0, step.y));
            way.push_back(squares.PositionToCellCoord(walker->Position()));
            if (way.back() == to) break;
        }
        return way;
    }

    Squares squares;
    Handle<SceneObject> level = SceneObject::Create("level");
    std::shared_ptr<DirectionComp> direction = std::make_shared<DirectionComp>();
};

TEST_F(PathfindSysTest, AWayLeadsAroundWallsAndTheirCorners) {
    using Cells = std::vector<IntCoord>;
    // The way leaves out the cell where it starts and includes the target.
    EXPECT_EQ(Way({"...", "...", "..."}, {0, 0}, {2, 2}), (Cells{{1, 1}, {2, 2}}));
    // Two diagonal steps would cut the corners of the wall in the middle, so it takes four
    // straight ones.
    EXPECT_EQ(Way({"...", ".#.", "..."}, {0, 1}, {2, 1}).size(), 4u);
    EXPECT_EQ(Way({".#.", "#..", "..."}, {0, 2}, {2, 0}), Cells{});  // walls that touch at a corner
    // The wall is at {0, 0}. The direct diagonal would brush its corner, so the way goes through
    // {1, 1}.
    EXPECT_EQ(Way({"..", "#."}, {0, 1}, {1, 0}), (Cells{{1, 1}, {1, 0}}));
}

TEST_F(PathfindSysTest, WhoeverComesToANewCellWaitsAFrameForTheWay) {
    const Room room({"......"});
    PathfindSys system(squares, level, room.map);
    const auto target = Somebody(5, 0), walker = Somebody(0, 0);
    const Activity link = system.StartPathTargetAct(target);
    // There is room for one target at a time. A second is refused until the first link is
    // disposed, as the last lines show.
    EXPECT_FALSE(system.StartPathTargetAct(walker));
    system.StartPathWalkerAct(walker, direction);
    system.OnUpdate(0);
    EXPECT_EQ(direction->Val, glm::vec2(1, 0));
    // Rounds to cell 1, which is new to the walker: his direction is cleared for one frame and set
    // again in the next.
    walker->SetPosition({0.6f, 0, 0});
    system.OnUpdate(0);
    EXPECT_EQ(direction->Val, glm::vec2(0, 0));
    system.OnUpdate(0);
    EXPECT_EQ(direction->Val, glm::vec2(1, 0));
    walker->SetPosition({-7, 0, 0});  // out of the room
    system.OnUpdate(0);
    EXPECT_EQ(direction->Val, glm::vec2(0, 0));
    link.Dispose();
    EXPECT_TRUE(system.StartPathTargetAct(walker));
}

}  // namespace
}  // namespace game
