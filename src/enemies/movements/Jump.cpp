#include "enemies/movements/Jump.h"

#include <algorithm>
#include <tuple>

#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "engine/physics/Physics.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr int RandomTries = 45;
constexpr std::size_t NearestTries = 15;
constexpr float Spread = 0.5f;                          // metres, around the length of a jump
constexpr float LandingRadius = 1.5f, CheckHeight = 1;  // metres
constexpr float NoJump = 0.3f;                          // seconds

bool IsFree(const glm::vec3& point, std::uint32_t mask) {
    engine::Collider* found[1];
    return engine::Physics::Get().OverlapSphere({point.x, CheckHeight, point.z}, LandingRadius, mask,
                                                found) == 0;
}

}  // namespace

Step Jump::Run() {
    const Point point = PickJumpPoint();
    if (!point) {
        co_await Wait(NoJump);
        co_return;
    }
    Heading().UpdateDirection(*point);
    const While mark(Configuration().JumpTargetPlayer ? MarkGround(*point, Enemy().EnemyView()->MeleeRadius())
                                                      : nullptr);
    Moment takenOff, landed;
    const Finally ended([this] { Figure().EndJump(); });
    Figure().StartJump(takenOff.ToReach());
    co_await takenOff;

    const float duration = std::max(Parameters().MovementTime, 0.1f);
    Enemy().LeaveFight();
    {
        const While flying(Level().StartCharacterJumpActivity(Character(), *point, duration, nullptr));
        Figure().Fly(duration);
        co_await Wait(duration);
        Pivot().SetPosition(*point);
    }
    Enemy().EnterFight();
    Level().SpawnVisualEffect("landing", {.Position = *point});
    Figure().Land(landed.ToReach());
    co_await landed;
}

Jump::Point Jump::PickJumpPoint() const {
    const float distance = Parameters().MovementTime * Parameters().MovementSpeed->Value();
    return Configuration().JumpTargetPlayer ? PickClosestToPlayerLandingPoint(distance)
                                            : PickLandingPoint(distance);
}

Jump::Point Jump::PickLandingPoint(float distance) const {
    const glm::vec3 from = Pivot().Position();
    for (int i = 0; i < RandomTries; ++i) {
        const glm::vec3 point =
            Level().PickRandomPointWithinLevel(from, distance - Spread, distance + Spread);
        if (!IsWayFree(point)) continue;
        if (IsFree(point, Layers::MaskBorders | Layers::MaskPlayer | Layers::MaskEnemyCollisions)) {
            return glm::vec3(point.x, 0, point.z);
        }
    }
    return {};
}

// May land beside the hero, even on him.
Jump::Point Jump::PickClosestToPlayerLandingPoint(float distance) const {
    const glm::vec3 hero = PlayerPosition();
    const auto points = Level().PickValidPointsWithinLevel(Pivot().Position(), 0, distance);
    const auto nearest = points.first(std::min(points.size(), NearestTries));
    std::partial_sort(points.begin(), nearest.end(), points.end(),
                      [&](const glm::vec3& a, const glm::vec3& b) {
                          return std::tuple(glm::distance(a, hero), a.z, a.x) <
                                 std::tuple(glm::distance(b, hero), b.z, b.x);
                      });
    for (const glm::vec3& point : nearest) {
        if (IsWayFree(point) && IsFree(point, Layers::MaskBorders | Layers::MaskEnemyCollisions)) {
            return glm::vec3(point.x, 0, point.z);
        }
    }
    return {};
}

// Over walls and water, but not out of the room.
bool Jump::IsWayFree(const glm::vec3& point) const {
    const glm::vec3 position = Pivot().Position();
    const glm::vec3 from(position.x, CheckHeight, position.z), way(point.x - from.x, 0, point.z - from.z);
    engine::RaycastHit hit;
    return !engine::Physics::Get().Raycast({from, way, glm::length(way) + LandingRadius, Layers::MaskBorders},
                                           hit);
}

}  // namespace game
