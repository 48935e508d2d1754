#pragma once
#include <span>
#include <utility>
#include <vector>

#include "engine/physics/Bounds.h"
#include "level/layout/LevelView.h"
#include "level/triggers/LevelGatesView.h"
#include "run/grid/LevelObjectsMap.h"

namespace engine {
class IRandom;
}

namespace game {

class LevelObjectsConfig;
class LevelSetObjectsConfig;
class LevelSceneView;

// The room itself: its pieces, and where what belongs. The scene owns what stands in it.
class LevelRoom {
public:
    using Points = std::vector<glm::vec3>;

    // Builds it in the scene.
    LevelRoom(LevelSceneView& scene, const LevelObjectsConfig& layout, const LevelSetObjectsConfig* place);

    engine::SceneObject& Pivot() const { return _view->Owner(); }
    LevelView& View() const { return *_view; }
    const LevelView::Points& SpawnPoints() const { return _view->SpawnPoints(); }
    const engine::Handle<LevelGatesView>& Gates() const { return _gates; }  // null: none
    // In the pivot's own space.
    const std::vector<std::pair<glm::vec3, glm::vec3>>& SawPaths() const { return _sawPaths; }
    const glm::vec3& MerchantPoint() const { return _merchant; }
    const glm::vec3& DevilPoint() const { return _devil; }  // the angel's, too

    const LevelObjectsMap& Map() const { return _map; }
    float NearEnd() const { return _from.z; }  // where the hero comes in
    // Moves somebody so wide back from the walls around the room. Metres.
    void KeepInside(engine::SceneObject& figure, float radius) const;

    // Cells that nothing stands on, by their distance in metres. The caller may put them in another order;
    // they hold until the next call.
    std::span<glm::vec3> PickValidPoints(const glm::vec3& center, float from, float to) const;
    // The middle of the nearest cell that nothing stands on.
    glm::vec3 NearestCell(const glm::vec3& place) const;
    // The same place when it is free, else the nearest one that is.
    glm::vec3 NearestFree(const glm::vec3& place) const;
    // The centre when there is none.
    glm::vec3 PickRandomPoint(const glm::vec3& center, float from, float to, engine::IRandom& random) const;

private:
    void AddGround();

    engine::Handle<LevelView> _view;
    engine::Handle<LevelGatesView> _gates;
    std::vector<std::pair<glm::vec3, glm::vec3>> _sawPaths;
    glm::vec3 _merchant{0}, _devil{0};
    LevelObjectsMap _map;
    Points _free;                // in the world, on the ground
    glm::vec3 _from{0}, _to{0};  // around their cells
    mutable Points _picked;
};

}  // namespace game
