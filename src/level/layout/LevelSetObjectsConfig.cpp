/*
 * Reads a tile set's file into a list of pieces and converts between cells and positions. Load
 * takes the grid from the root and the pieces from its children; layouts then find pieces by name
 * and place them by cell. The two conversions must stay inverse to each other, or the map would
 * not fit what was placed.
 */
#include "level/layout/LevelSetObjectsConfig.h"

#include <algorithm>

#include "engine/core/GameError.h"
#include "engine/core/Numbers.h"
#include "engine/core/Text.h"
#include "engine/scene/Resources.h"
#include "engine/scene/Template.h"
#include "level/layout/LevelBlockMetaData.h"

namespace game {
namespace {

// Stands on top of a tile set's file.
struct LevelGridPivot final : engine::Component {
    std::string SceneName;
    glm::vec2 CellScale{1};
    glm::vec3 GridOffset{0};
};
COMPONENT(LevelGridPivot, SceneName, CellScale, GridOffset)

// What most pieces are.
const bool PiecesAreKnown = [] {
    engine::ComponentTypes::AddElement("piece", {"LevelBlockMetaData", "Figure"});
    engine::ComponentTypes::AddElement("solid-piece", {"LevelBlockMetaData", "Figure", "BoxCollider"});
    return true;
}();

}  // namespace

std::shared_ptr<const LevelSetObjectsConfig> LevelSetObjectsConfig::Load(engine::Resources& resources,
                                                                         const std::string& path) {
    auto set = std::make_shared<LevelSetObjectsConfig>();
    // Kept in the set, since the pieces below hold bare pointers to its objects.
    set->_file = engine::Template::Load(resources, path);
    const engine::SceneObject& root = set->_file->Prototype();
    if (const auto* grid = root.GetComponent<LevelGridPivot>()) {
        set->SceneName = grid->SceneName;
        set->CellScale = grid->CellScale;
        set->GridOffset = grid->GridOffset;
    }
    // PositionToCellCoord divides by both.
    if (set->CellScale.x == 0 || set->CellScale.y == 0) {
        throw engine::GameError(path + ".xml: CellScale: 0 stands here; allowed: metres");
    }
    // Only direct children are looked at; one without LevelBlockMetaData is skipped.
    for (const auto& object : root.Children()) {
        const auto* piece = object->GetComponent<LevelBlockMetaData>();
        if (!piece) continue;
        set->LevelSetObjects.push_back(
            {piece->Kind, object->Name(), object.get(), {piece->Width, piece->Length}});
    }
    return set;
}

glm::vec3 LevelSetObjectsConfig::CellCoordPosition(IntCoord coord) const {
    return GridOffset + glm::vec3(CellScale.x * float(coord.X), 0, CellScale.y * float(coord.Y));
}

// Gives the nearest cell: with an offset of 1 and a scale of 2, x = 7.6 makes 3.3 and so cell 3,
// whose own x is 7.
IntCoord LevelSetObjectsConfig::PositionToCellCoord(const glm::vec3& position) const {
    return {engine::Round((position.x - GridOffset.x) / CellScale.x),
            engine::Round((position.z - GridOffset.z) / CellScale.y)};
}

glm::quat LevelSetObjectsConfig::CellAngleRotation(const glm::quat& localRotation, int angle) {
    // Multiplied on the right, so the piece turns about its own y axis.
    return localRotation * glm::angleAxis(glm::radians(float(angle)), glm::vec3(0, 1, 0));
}

// Of names that differ only in case, the first in the list wins.
const LevelSetObject* LevelSetObjectsConfig::Find(std::string_view name) const {
    const auto found = std::ranges::find_if(
        LevelSetObjects, [&](auto& piece) { return engine::SameIgnoringCase(piece.Name, name); });
    return found == LevelSetObjects.end() ? nullptr : &*found;
}

}  // namespace game
