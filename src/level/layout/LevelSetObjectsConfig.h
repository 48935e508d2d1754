#pragma once
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "run/grid/ICellCoordProvider.h"
#include "run/grid/LevelKinds.h"

namespace engine {
class Resources;
}

namespace game {

// A piece that rooms are built of.
struct LevelSetObject {
    LevelObjectKind Kind = LevelObjectKind::Default;
    std::string Name;                              // by which layouts name it, in any letter case
    engine::Handle<engine::SceneObject> Template;  // to be copied
    IntCoord Size{1, 1};                           // cells
};

// A tile set: the pieces of which the rooms of a place are built, and their grid. Shared by all its rooms.
class LevelSetObjectsConfig : public ICellCoordProvider {
public:
    std::string SceneName;  // the scene to load for its levels; empty: "Level"
    std::vector<LevelSetObject> LevelSetObjects;
    glm::vec2 CellScale{1};   // metres along x and z
    glm::vec3 GridOffset{0};  // where cell (0, 0) is

    // "layouts/tiles/…"; `content/layouts/README.md` shows the format.
    static std::shared_ptr<const LevelSetObjectsConfig> Load(engine::Resources& resources,
                                                             const std::string& path);

    glm::vec3 CellCoordPosition(IntCoord coord) const override;
    IntCoord PositionToCellCoord(const glm::vec3& position) const override;
    static glm::quat CellAngleRotation(const glm::quat& localRotation, int angle);

    // Null when there is none.
    const LevelSetObject* Find(std::string_view name) const;

private:
    std::shared_ptr<const engine::Template> _file;  // holds the pieces
};

}  // namespace game
