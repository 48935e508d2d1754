/*
 * Flies parents that can home in on the hero and send out volleys of curving children. The system
 * keeps the children in a pool of their own, so starting them doesn't disturb the visit of the
 * parents, and updates them last; new ones already fly in the frame they start.
 */
#include "combat/projectiles/ProjectileSpiralSystem.h"

#include <cmath>

#include "engine/core/Directions.h"

namespace game {

void SpiralProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    FlyingProjectile::Launch(shot, speedFactor, 0.5f);
    _behaviour = shot.Behaviour;
    _sinceChildSpawnTime = 0;
}

void SpiralProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    if (!Age(deltaTime)) return;
    HomeIn(_direction, _position, around.Hero, _angularSpeed * deltaTime);
    Advance(deltaTime, around);
}

bool SpiralProjectile::IsVolleyDue(float deltaTime) {
    if (_behaviour->ChildSpawnTime <= 0) return false;
    _sinceChildSpawnTime += deltaTime;
    if (_sinceChildSpawnTime <= _behaviour->ChildSpawnTime || _behaviour->ChildAttackAngles.empty())
        return false;
    // Starts again from 0, not from the remainder: with 0.25 s between volleys and frames of 0.1
    // s, one comes every 0.3 s.
    _sinceChildSpawnTime = 0;
    return true;
}

void SpiralChildProjectile::LaunchFrom(const SpiralProjectile& parent, float angle) {
    const float radians = glm::radians(angle);
    // The angle is the world's, not relative to the parent's heading: 90 gives (0, 0, 1).
    LaunchLike(parent, parent.Behaviour().ChildView, {std::cos(radians), 0, std::sin(radians)});
    // Radial speed 30 and radius 2 turn it by 60 degrees per second; a negative speed means
    // straight flight.
    _angularSpeed = parent.Behaviour().ChildRadialSpeed * parent.Behaviour().ChildRadius;
    if (parent.Behaviour().ChildRadialSpeed <= 0) _angularSpeed = 0;
    _duration = parent.Behaviour().ChildDuration > 0 ? parent.Behaviour().ChildDuration : TIMEOUT;
}

void SpiralChildProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    if (!Age(deltaTime, _duration)) return;
    _direction = engine::Turned(_direction, _angularSpeed * deltaTime);
    Advance(deltaTime, around);
}

ProjectileSpiralSystem::ProjectileSpiralSystem(const ProjectileSurroundings& around,
                                               InstancedProjectileRendererService& renderer)
    : ProjectileSystem(around, renderer),
      _children(Add(framework::Make<ProjectilePool<SpiralChildProjectile>>(around, renderer))) {}

void ProjectileSpiralSystem::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    _pool->Visit([&](SpiralProjectile& parent) {
        // Fly moves the parent and may end it, so the children are launched from it first.
        if (parent.IsVolleyDue(deltaTime)) {
            for (const std::int32_t angle : parent.Behaviour().ChildAttackAngles) {
                // Once MaxCount is reached, Start returns null and the rest of the volley is left
                // out.
                _children->Start([&](auto& child) { child.LaunchFrom(parent, static_cast<float>(angle)); });
            }
        }
        parent.Fly(deltaTime, _around);
    });
    _children->OnUpdate(deltaTime);
}

}  // namespace game
