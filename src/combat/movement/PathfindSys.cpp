#include "combat/movement/PathfindSys.h"

#include "combat/movement/Steps.h"
#include "engine/core/Directions.h"

namespace game {
namespace {

constexpr float DiagonalCost = 1.41f;
constexpr IntCoord Steps[] = {{0, 1}, {1, 1}, {1, 0}, {1, -1}, {0, -1}, {-1, -1}, {-1, 0}, {-1, 1}};

}  // namespace

PathfindSys::PathfindSys(const ICellCoordProvider& cells, engine::Handle<engine::SceneObject> level,
                         const LevelObjectsMap& map)
    : _provider(cells), _level(level), _map(map), _cells(map.Cells.size()) {
    for (std::size_t i = 0; i < _cells.size(); ++i) _cells[i].busy = !IsFree(map.Cells[i].Kind);
}

Activity PathfindSys::StartPathTargetAct(engine::Handle<engine::SceneObject> pivot) {
    if (_target.Count() > 0) return nullptr;
    _rebuild = true;
    return _target.Start({pivot});
}

Activity PathfindSys::StartPathWalkerAct(engine::Handle<engine::SceneObject> pivot,
                                         std::shared_ptr<DirectionComp> movementDir) {
    return _activities.Start({pivot, std::move(movementDir)});
}

void PathfindSys::Dispose() {
    AActivitySystem::Dispose();
    _target.Dispose();
}

IntCoord PathfindSys::CoordOf(const engine::SceneObject& pivot) const {
    return _provider.PositionToCellCoord(_toLevel * glm::vec4(pivot.Position(), 1));
}

int PathfindSys::CellOf(const engine::SceneObject& pivot) const {
    const IntCoord coord = CoordOf(pivot);
    return _map.Contains(coord) ? _map.CoordToIdx(coord) : -1;
}

void PathfindSys::OnUpdate(float) {
    if (!_level) return;
    _target.Visit([&](PathTarget& target) {
        _toLevel = _level->WorldToLocal();
        const IntCoord coord = CoordOf(*target.pivot);
        if (coord != _targetCoord) {
            _targetCoord = coord;
            _rebuild = true;
        }
        if (std::exchange(_rebuild, false)) Search();
        _activities.Visit([&](PathWalker& walker) { Lead(walker); });
    });
}

// From the target outwards, until every walker has been reached.
void PathfindSys::Search() {
    ++_generation;
    if (!_map.Contains(_targetCoord)) return;
    int missing = 0;
    _activities.Visit([&](PathWalker& walker) {
        const int index = CellOf(*walker.pivot);
        if (index < 0) return;
        ++Touch(index).walkersCount;
        ++missing;
    });
    if (missing == 0) return;

    _open.clear();
    const int start = _map.CoordToIdx(_targetCoord);
    Enter(start, start, 0);
    while (!_open.empty()) {
        std::ranges::pop_heap(_open, std::greater());
        const auto [cost, cell] = _open.back();
        _open.pop_back();
        if (cost != _cells[cell].cost) continue;  // has been entered again, on a shorter way
        missing -= _cells[cell].walkersCount;
        if (missing < 1) return;
        VisitNeighbours(cell);
    }
}

PathfindSys::PathCell& PathfindSys::Touch(int index) {
    PathCell& cell = _cells[index];
    if (cell.generation != _generation) cell = {.busy = cell.busy, .generation = _generation};
    return cell;
}

void PathfindSys::Enter(int index, int previous, float cost) {
    PathCell& cell = Touch(index);
    if (cell.previous >= 0 && cost >= cell.cost) return;
    cell.previous = previous;
    cell.cost = cost;
    _open.emplace_back(cost, index);
    std::ranges::push_heap(_open, std::greater());
}

// No way leads between two walls that touch at a corner, nor around the corner of one.
void PathfindSys::VisitNeighbours(int index) {
    const IntCoord at = _map.IndexToCoord(index);
    for (const IntCoord step : Steps) {
        const bool isDiagonal = step.X != 0 && step.Y != 0;
        if (IsBusy({at.X + step.X, at.Y + step.Y})) continue;
        if (isDiagonal && (IsBusy({at.X + step.X, at.Y}) || IsBusy({at.X, at.Y + step.Y}))) continue;
        Enter(_map.CoordToIdx({at.X + step.X, at.Y + step.Y}), index,
              _cells[index].cost + (isDiagonal ? DiagonalCost : 1));
    }
}

bool PathfindSys::IsBusy(IntCoord coord) const {
    return !_map.Contains(coord) || _cells[_map.CoordToIdx(coord)].busy;
}

void PathfindSys::Lead(PathWalker& walker) {
    walker.movementDir->Val = {0, 0};
    const int index = CellOf(*walker.pivot);
    if (index < 0) return;
    const PathCell& cell = _cells[index];
    if (cell.generation != _generation || cell.walkersCount == 0) {
        _rebuild = true;  // nobody was here in the last search
    } else if (cell.previous >= 0) {
        const glm::vec3 next = _provider.CellCoordPosition(_map.IndexToCoord(cell.previous));
        const glm::vec3 way = engine::NormalizedOrZero(
            glm::vec3(_level->LocalToWorld() * glm::vec4(next, 1)) - walker.pivot->Position());
        walker.movementDir->Val = {way.x, way.z};
    }
}

}  // namespace game
