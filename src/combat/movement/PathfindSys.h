#pragma once
#include "combat/Activities.h"
#include "run/grid/ICellCoordProvider.h"
#include "run/grid/LevelObjectsMap.h"
#include "run/stats/References.h"

namespace game {

struct PathWalker {
    engine::Handle<engine::SceneObject> pivot;
    std::shared_ptr<DirectionComp> movementDir;
    bool IsLost() const { return !pivot; }
};

// Leads all walkers around the walls to one target. One search from the target outwards serves them all; it
// is made anew when the target changes its cell or a walker comes to a cell where none was.
class PathfindSys final : public AActivitySystem<PathWalker> {
public:
    // The provider and the map must outlive this; places are local to `level`.
    PathfindSys(const ICellCoordProvider& cells, engine::Handle<engine::SceneObject> level,
                const LevelObjectsMap& map);

    // Null while there is a target already.
    Activity StartPathTargetAct(engine::Handle<engine::SceneObject> pivot);
    // Writes the way to go into movementDir in each frame, zero where there is none.
    Activity StartPathWalkerAct(engine::Handle<engine::SceneObject> pivot,
                                std::shared_ptr<DirectionComp> movementDir);

    void OnUpdate(float deltaTime) override;
    void Dispose() override;

private:
    struct PathCell {
        bool busy = false;
        int generation = -1;  // of the search that last came here
        int previous = -1;    // the next cell on the way to the target
        float cost = 0;       // of the way to the target
        int walkersCount = 0;
    };
    struct PathTarget {
        engine::Handle<engine::SceneObject> pivot;
        bool IsLost() const { return !pivot; }
    };

    IntCoord CoordOf(const engine::SceneObject& pivot) const;
    int CellOf(const engine::SceneObject& pivot) const;  // -1 outside the map
    bool IsBusy(IntCoord coord) const;

    void Search();
    PathCell& Touch(int index);
    void Enter(int index, int previous, float cost);
    void VisitNeighbours(int index);
    void Lead(PathWalker& walker);

    const ICellCoordProvider& _provider;
    engine::Handle<engine::SceneObject> _level;
    const LevelObjectsMap& _map;
    glm::mat4 _toLevel{1};
    std::vector<PathCell> _cells;              // as the map's
    std::vector<std::pair<float, int>> _open;  // costs and cells, a heap with the cheapest first
    Activities<PathTarget> _target;
    IntCoord _targetCoord;
    bool _rebuild = false;
    int _generation = -1;
};

}  // namespace game
