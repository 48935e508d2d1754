/*
 * Loads a level's layout and stands its pieces in the scene, telling the handlers where things
 * went. SpawnLevelObjects first reports the points and saws, then copies each piece to its cells
 * while gathering the boxes of their colliders into one bounds. BuildMap needs those bounds, and
 * the copies already in place, since it finds out by rays from above what fills each cell. The
 * bounds handler is told last, when the map is done.
 */
#include "level/layout/LevelObjectsConfig.h"

#include <algorithm>
#include <array>
#include <optional>

#include "engine/core/Log.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "level/layout/RoomBuilder.h"

namespace game {
namespace {

using engine::Bounds;
using engine::Handle;
using engine::SceneObject;

constexpr float RayHeight = 50, RayLength = 100;  // metres
constexpr std::size_t MostHits = 8;

template <class Handler, class... Args>
void Tell(const Handler& handler, Args&&... args) {
    if (handler) handler(std::forward<Args>(args)...);
}

// The first box is taken as it is, so no made-up starting point widens the union.
void Include(std::optional<Bounds>& all, const Bounds& one) {
    all = all ? Bounds{glm::min(all->min, one.min), glm::max(all->max, one.max)} : one;
}

void IncludeBoxes(std::optional<Bounds>& all, const SceneObject& parent, const SceneObject& object) {
    std::vector<engine::BoxCollider*> boxes;
    object.GetComponentsInChildren(boxes, true);
    for (const engine::BoxCollider* box : boxes) {
        // The collider gives a centre and a size in its owner's space; the corners lie half a size
        // to either side.
        const Bounds own{box->Centre - box->Size / 2.0f, box->Centre + box->Size / 2.0f};
        Include(all, LevelObjectsConfig::BoundsLocalToLocal(box->Owner(), parent, own));
    }
}

}  // namespace

std::shared_ptr<const LevelObjectsConfig> LevelObjectsConfig::Load(engine::Resources& resources,
                                                                   const std::string& path) {
    try {
        return RoomBuilder::Load(resources, path + ".txt");
    } catch (const engine::GameError& error) {
        engine::Log::Error(error.what());
        return RoomBuilder::StandIn(resources);
    }
}

LevelObjectsMap LevelObjectsConfig::SpawnLevelObjects(SceneObject& parent, const Handlers& handlers,
                                                      const game::LevelSetObjectsConfig* place) const {
    if (!LevelSetObjectsConfig) return {};
    const game::LevelSetObjectsConfig& set = *LevelSetObjectsConfig;
    Tell(handlers.Player, set.CellCoordPosition(PlayerPoint));
    Tell(handlers.Angel, set.CellCoordPosition(AngelPoint));
    Tell(handlers.Devil, set.CellCoordPosition(DevilPoint));
    if (!SpawnPoints.empty()) {
        std::vector<Handle<SceneObject>> points;
        for (const IntCoord coord : SpawnPoints) {
            points.push_back(SceneObject::Create("SpawnPoint" + std::to_string(points.size()), &parent));
            points.back()->SetLocalPosition(set.CellCoordPosition(coord));
        }
        Tell(handlers.SpawnPoints, points);
    }
    // The points have been told by now, but without pieces there are no saws, bounds or map.
    if (set.LevelSetObjects.empty() || LevelObjectsInstances.empty()) return {};

    for (const IntCoordSegment& saw : Saws) {
        Tell(handlers.Saw, set.CellCoordPosition(saw.Begin), set.CellCoordPosition(saw.End));
    }
    std::optional<Bounds> bounds;
    for (const LevelObjectInstances& group : LevelObjectsInstances) {
        const LevelSetObject* piece = set.Find(group.LevelSetObjectName);
        if (!piece || !piece->Template) continue;
        // The kind comes from the layout or the tile set, even where the place's own piece is
        // shown.
        const auto kind = group.Kind == LevelObjectKind::Default ? piece->Kind : group.Kind;
        const LevelSetObject* own = place ? place->Find(group.LevelSetObjectName) : nullptr;
        const SceneObject& shown = own ? *own->Template : *piece->Template;
        for (const CellPivot& pivot : group.CellPivots) {
            const auto copy = engine::Template::Copy(shown, &parent);
            copy->SetLocalPosition(set.CellCoordPosition(pivot.Coord));
            copy->SetLocalRotation(set.CellAngleRotation(shown.LocalRotation(), pivot.Angle));
            // Must follow the placing and turning, since the boxes are measured where the copy now
            // stands.
            IncludeBoxes(bounds, parent, *copy);
            if (kind != LevelObjectKind::Gates) continue;
            Tell(handlers.Gate, *copy);
            const IntCoord gates = set.PositionToCellCoord(copy->Position());
            Tell(handlers.Merchant, set.CellCoordPosition({gates.X - 1, gates.Y}));
        }
    }
    // The level goes on with default bounds; the map and LocalBounds are still given.
    if (!bounds) engine::Log::Error("Level colliders not found!");
    const Bounds found = bounds.value_or(Bounds{});
    LevelObjectsMap map = BuildMap(parent, found);
    Tell(handlers.LocalBounds, found);
    return map;
}

LevelObjectsMap LevelObjectsConfig::BuildMap(const SceneObject& levelPivot, const Bounds& localBounds) const {
    const game::LevelSetObjectsConfig& set = *LevelSetObjectsConfig;
    const IntCoord a = set.PositionToCellCoord(localBounds.min), b = set.PositionToCellCoord(localBounds.max);
    LevelObjectsMap map;
    // A negative CellScale turns an axis round: at -1 without an offset, z from 0 to 5 gives Y
    // from 0 to -5, so the two corners are sorted here.
    map.CoordMin = {std::min(a.X, b.X), std::min(a.Y, b.Y)};
    map.CoordMax = {std::max(a.X, b.X), std::max(a.Y, b.Y)};
    map.Cells.assign(std::size_t(map.Width()) * std::size_t(map.Height()), {});

    engine::Physics& physics = engine::Physics::Get();
    // The copies were placed just now; without this, the rays could miss them or meet them
    // elsewhere.
    physics.SyncTransforms();
    const int wall = engine::Layers::Find("Wall"), water = engine::Layers::Find("Water"),
              border = engine::Layers::Find("Border");
    const auto mask = engine::Layers::Mask({"Default", "Border", "Wall", "Water"});
    std::array<engine::RaycastHit, MostHits> hits;
    for (std::size_t i = 0; i < map.Cells.size(); ++i) {
        const glm::vec3 local = set.CellCoordPosition(map.IndexToCoord(int(i)));
        const glm::vec3 cell = levelPivot.LocalToWorld() * glm::vec4(local, 1);
        // Straight down through the cell's middle, from height 50 to -50, with room for 8 hits.
        const std::size_t count =
            physics.RaycastAll({{cell.x, RayHeight, cell.z}, {0, -1, 0}, RayLength, mask}, hits);
        LevelCellKind& kind = map.Cells[i].Kind;
        kind = LevelCellKind::Unassigned;
        // Goes on only while the kind found so far is free, so a later hit can't overwrite a
        // blocking one. Without a hit the cell stays Unassigned.
        for (std::size_t hit = 0; hit < count && IsFree(kind); ++hit) {
            const int layer = hits[hit].collider->Owner().Layer();
            kind = layer == wall     ? LevelCellKind::Wall
                   : layer == water  ? LevelCellKind::Water
                   : layer == border ? LevelCellKind::Border
                                     : LevelCellKind::Default;
        }
    }
    return map;
}

Bounds LevelObjectsConfig::BoundsLocalToLocal(const SceneObject& from, const SceneObject& to,
                                              const Bounds& bounds) {
    // Read from the right: out of the first object's space into the world, then into the other's.
    const glm::mat4 between = to.WorldToLocal() * from.LocalToWorld();
    const glm::vec3 &low = bounds.min, &high = bounds.max;
    std::optional<Bounds> result;
    // Only the corners at low.y count, so high.y has no effect. Turned by 90 degrees about y, a
    // floor of 2 by 1 comes out as 1 by 2; at slanting angles two opposite corners would not be
    // enough.
    for (const glm::vec3& corner : {low, glm::vec3(low.x, low.y, high.z), glm::vec3(high.x, low.y, high.z),
                                    glm::vec3(high.x, low.y, low.z)}) {
        const glm::vec3 point = between * glm::vec4(corner, 1);
        Include(result, {point, point});
    }
    return *result;
}

}  // namespace game
