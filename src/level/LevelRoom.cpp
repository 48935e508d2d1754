/*
 * Builds a room below the scene's root and answers where somebody may stand in it. Spawning the
 * layout reports its pieces through handlers and yields the map, from which the constructor takes
 * the world positions of the free cells and the box around them. The queries work on these two
 * alone, so a cell that is filled or cleared later isn't noticed.
 */
#include "level/LevelRoom.h"

#include "engine/core/Directions.h"
#include "engine/core/IRandom.h"
#include "engine/physics/BoxCollider.h"
#include "level/LevelSceneView.h"
#include "level/layout/LevelObjectsConfig.h"

namespace game {
namespace {

constexpr float HalfCell = 0.5f;  // metres

}  // namespace

LevelRoom::LevelRoom(LevelSceneView& scene, const LevelObjectsConfig& layout,
                     const LevelSetObjectsConfig* place) {
    engine::SceneObject& pivot = *scene.LevelRoot;
    // Added before the layout is spawned, since the handler for spawn points writes to it.
    _view = &pivot.AddComponent<LevelView>();

    LevelObjectsConfig::Handlers handlers;
    handlers.Player = [&](const glm::vec3& point) {
        scene.PlayerSpawnPoint->SetPosition(pivot.LocalToWorld() * glm::vec4(point, 1));
    };
    handlers.Merchant = [this](const glm::vec3& point) { _merchant = point; };
    handlers.Devil = [this](const glm::vec3& point) { _devil = point; };
    handlers.SpawnPoints = [this](const LevelView::Points& points) {
        for (const auto& point : points) point->SetActive(false);
        _view->ResetSpawnPoints(points);
    };
    handlers.Saw = [this](const glm::vec3& begin, const glm::vec3& end) {
        _sawPaths.emplace_back(begin, end);
    };
    handlers.Gate = [this](engine::SceneObject& gates) {
        if (auto* view = gates.GetComponent<LevelGatesView>()) _gates = view;
    };
    _map = layout.SpawnLevelObjects(pivot, handlers, place);
    AddGround();

    // The last cell is in the border's corner.
    for (std::size_t i = 0; i + 1 < _map.Cells.size(); ++i) {
        if (!IsFree(_map.Cells[i].Kind)) continue;
        const glm::vec3 cell = layout.LevelSetObjectsConfig->CellCoordPosition(_map.IndexToCoord(int(i)));
        _free.push_back(engine::Flat(pivot.LocalToWorld() * glm::vec4(cell, 1)));
    }
    for (const glm::vec3& cell : _free) {
        _from = glm::min(_from, cell - HalfCell);
        _to = glm::max(_to, cell + HalfCell);
    }
}

void LevelRoom::AddGround() {
    const auto ground = engine::SceneObject::Create("GroundCollider", &Pivot());
    auto& box = ground->AddComponent<engine::BoxCollider>();
    // Half a metre down with a height of 1, so that the top of the box lies at y = 0 of the pivot.
    box.Centre = {0, -0.5f, 0};
    box.Size = {200, 1, 200};
}

void LevelRoom::KeepInside(engine::SceneObject& figure, float radius) const {
    const glm::vec3 now = figure.Position(), middle = (_from + _to) / 2.0f;
    // In a room narrower than twice the radius both limits meet in the middle, as the lower one
    // must not pass the upper. From x = 0 to 4 with radius 3 they are min(3, 2) and max(1, 2), so
    // the figure goes to 2.
    glm::vec3 inside = glm::clamp(now, glm::min(_from + radius, middle), glm::max(_to - radius, middle));
    inside.y = now.y;
    if (inside != now) figure.SetPosition(inside);
}

std::span<glm::vec3> LevelRoom::PickValidPoints(const glm::vec3& center, float from, float to) const {
    // One buffer serves all calls, those from PickRandomPoint too, so each of them ends the span
    // that was given out before.
    _picked.clear();
    for (const glm::vec3& point : _free) {
        const float distance = glm::distance(point, engine::Flat(center));
        if (distance >= from && distance <= to) _picked.push_back(point);
    }
    return _picked;
}

glm::vec3 LevelRoom::NearestCell(const glm::vec3& place) const {
    const auto nearest = std::ranges::min_element(
        _free, {}, [&](const glm::vec3& cell) { return glm::distance(cell, engine::Flat(place)); });
    return nearest == _free.end() ? place : *nearest;
}

glm::vec3 LevelRoom::NearestFree(const glm::vec3& place) const {
    const glm::vec3 cell = NearestCell(place), away = glm::abs(engine::Flat(place) - cell);
    // Measured by axis because a cell is square: 0.4 off on both axes is 0.57 away, but still
    // inside. Without free cells NearestCell returns the place itself, which passes as well.
    return std::max(away.x, away.z) <= HalfCell ? place : cell;
}

glm::vec3 LevelRoom::PickRandomPoint(const glm::vec3& center, float from, float to,
                                     engine::IRandom& random) const {
    const auto found = PickValidPoints(center, from, to);
    return found.empty() ? engine::Flat(center) : random.Pick(found);
}

}  // namespace game
