#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Callback.h"
#include "engine/physics/Bounds.h"
#include "level/layout/LevelSetObjectsConfig.h"
#include "run/grid/LevelObjectsMap.h"

namespace game {

// The copies of one piece.
struct LevelObjectInstances {
    LevelObjectKind Kind = LevelObjectKind::Default;  // Default: the piece's own
    std::string LevelSetObjectName;
    std::vector<CellPivot> CellPivots;
};

// The layout of one level: what stands where, in cells. Shared by all levels that play in it.
class LevelObjectsConfig {
public:
    // Who wants to know where things were placed. Positions are local to the parent; each may be left out.
    struct Handlers {
        engine::Callback<void(const glm::vec3&position)> Player, Merchant, Angel, Devil;
        engine::Callback<void(const std::vector<engine::Handle<engine::SceneObject>>& points)> SpawnPoints;
        engine::Callback<void(const glm::vec3& begin, const glm::vec3& end)> Saw;
        engine::Callback<void(engine::SceneObject& gates)> Gate;
        engine::Callback<void(const engine::Bounds& bounds)> LocalBounds;
    };

    std::shared_ptr<const game::LevelSetObjectsConfig> LevelSetObjectsConfig;
    game::LevelKind LevelKind = game::LevelKind::Default;
    IntCoord PlayerPoint, AngelPoint, DevilPoint;  // the merchant stands left of the gates
    std::vector<LevelObjectInstances> LevelObjectsInstances;
    std::vector<IntCoord> SpawnPoints;
    std::vector<IntCoordSegment> Saws;

    // "layouts/…"; `content/layouts/README.md` shows the format. A faulty file is logged with its place and
    // gives an empty room, so that the journey goes on.
    static std::shared_ptr<const LevelObjectsConfig> Load(engine::Resources& resources,
                                                          const std::string& path);

    // Gives the map of what stands there now. A piece of the same name that the place has of its own stands
    // instead of the tile set's.
    LevelObjectsMap SpawnLevelObjects(engine::SceneObject& parent, const Handlers& handlers,
                                      const game::LevelSetObjectsConfig* place = nullptr) const;
    // Looks from above what stands in each cell within the bounds, which are local to the level's pivot.
    LevelObjectsMap BuildMap(const engine::SceneObject& levelPivot, const engine::Bounds& localBounds) const;
    // The smallest box around the bottom of the other one, which lies flat.
    static engine::Bounds BoundsLocalToLocal(const engine::SceneObject& from, const engine::SceneObject& to,
                                             const engine::Bounds& bounds);
};

}  // namespace game
