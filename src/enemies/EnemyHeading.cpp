/*
 * Keeps the direction an enemy walks in and probes the physics world around him. The update
 * methods write one shared direction component, which whoever moves him reads through Direction(),
 * while the checks only look and change nothing. Casts start at the obstacle height above his
 * pivot, and those for choosing a way are as thick as his body. The hero can be absent, so each
 * method that needs him tests for that first.
 */
#include "enemies/EnemyHeading.h"

#include <algorithm>
#include <cmath>

#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr int RandomTries = 10;
// With a radius of 0.5, a way of 2.5 metres is free and one of more than 1 metre is enough.
constexpr float FreeWay = 5, EnoughWay = 2;  // of his radius
constexpr float AroundPlayer = 4;
constexpr float WalkReserve = 100;  // an obstacle ends a walk, not the clock

// As a DirectionComp holds it.
glm::vec2 AsHeading(const glm::vec3& way) { return {way.x, way.z}; }

// Room for one collider suffices, as it only matters whether there is one.
bool Touches(const glm::vec3& centre, float radius, std::uint32_t mask) {
    engine::Collider* found[1];
    return engine::Physics::Get().OverlapSphere(centre, radius, mask, found) > 0;
}

}  // namespace

// The hero component is kept by reference and must outlive this object; its value may change or be
// null meanwhile.
EnemyHeading::EnemyHeading(const EnemyView& view, configuration::EnemyType type, const PivotRefComp& hero)
    : _pivot(&view.Owner()),
      _hero(hero),
      _radius(view.ObstacleCheckRadius()),
      _height(view.ObstacleCheckHeight),
      _obstacles(Layers::GetEnemyObstacleMaskByType(type)) {}

// Takes the first direction that is free for five radii. Failing that, it takes the last one tried
// with more than two radii, and if he is hemmed in, simply the last one tried. A zero vector in
// `enough` means that none was good enough.
void EnemyHeading::UpdateDirectionRandom() {
    glm::vec3 direction{0}, enough{0};
    for (int i = 0; i < RandomTries; ++i) {
        direction = engine::GroundDirection({engine::Platform::Chance().Range(-1.0f, 1.0f), 0,
                                             engine::Platform::Chance().Range(-1.0f, 1.0f)});
        const float free = FreeWayAlong(direction);
        if (free > EnoughWay * _radius) enough = direction;
        // Has to include equality: FreeWayAlong returns at most this very value, so a strict
        // comparison would never stop the search.
        if (free >= FreeWay * _radius) break;
    }
    _direction->Val = AsHeading(enough == glm::vec3(0) ? direction : enough);
}

// Casts a sphere of his own radius, so a gap too narrow for him counts as closed. Without a hit
// the result is the full five radii, not infinity.
float EnemyHeading::FreeWayAlong(const glm::vec3& direction) const {
    engine::RaycastHit hit;
    const float most = FreeWay * _radius;
    const engine::Ray ray{Position() + glm::vec3(0, _height, 0), direction, most, _obstacles};
    return engine::Physics::Get().SphereCast(ray, _radius, hit) ? hit.distance : most;
}

void EnemyHeading::UpdateDirectionToPlayer() {
    if (_hero.Val) _direction->Val = AsHeading(engine::GroundDirection(_hero.Val->Position() - Position()));
}

void EnemyHeading::UpdateDirectionFromPlayer() {
    UpdateDirectionToPlayer();
    _direction->Val = -_direction->Val;
}

void EnemyHeading::TurnToPlayer(float degrees) {
    if (!_hero.Val) return;
    // Turns from the stored heading, not from where the figure looks. The second component of a
    // heading is the world's z.
    const glm::vec3 old(_direction->Val.x, 0, _direction->Val.y);
    _direction->Val = AsHeading(engine::TurnedTowards(old, _hero.Val->Position() - Position(), degrees));
}

void EnemyHeading::UpdateDirectionMirrored() {
    engine::RaycastHit hit;
    const engine::Ray ahead{.origin = Position() + glm::vec3(0, _height, 0),
                            .direction = engine::GroundDirection(_pivot->Forward()),
                            .mask = Layers::MaskEnemyObstacleSolid};
    // Without a hero or a solid obstacle ahead the old direction stays, so this can be called
    // again and again while he walks.
    if (!_hero.Val || !engine::Physics::Get().SphereCast(ahead, _radius, hit)) return;
    glm::vec3 way = engine::Flat(_hero.Val->Position() - Position());
    // About every other time he aims up to 4 metres beside the hero on each axis, so that his path
    // is less predictable.
    if (engine::Platform::Chance().Range(0, 10) % 2 == 0) {
        way += glm::vec3(engine::Platform::Chance().Range(-AroundPlayer, AroundPlayer), 0,
                         engine::Platform::Chance().Range(-AroundPlayer, AroundPlayer));
    }
    way = engine::NormalizedOrZero(way);
    // With the hero behind a wall he would run against it for ever.
    if (FreeWayAlong(way) <= EnoughWay * _radius) return UpdateDirectionRandom();
    _direction->Val = AsHeading(way);
}

void EnemyHeading::UpdateDirection(const glm::vec3& targetPoint) {
    const glm::vec3 way = engine::GroundDirection(targetPoint - Position());
    // Standing on the target gives no direction, and a zero vector can't serve as a forward.
    if (way == glm::vec3(0)) return;
    // The other updates leave the pivot as it is; here figure and heading change together.
    _pivot->SetForward(way);
    _direction->Val = AsHeading(way);
}

bool EnemyHeading::CheckWall() const {
    return Touches(Position() + glm::vec3(0, _height, 0), configuration::Constants::Level::WallCheckRadius,
                   Layers::MaskWall);
}

bool EnemyHeading::CanReachPlayer(float distance) const {
    if (!_hero.Val) return false;
    const glm::vec3 way = engine::Flat(_hero.Val->Position() - Position());
    const float length = glm::length(way);
    // A ray doesn't see what it begins in, such as the wall that he hovers above.
    const auto isFree = [&](const glm::vec3& from, const glm::vec3& direction) {
        engine::RaycastHit hit;
        // Walls are added to his own obstacles, so they block the view even for an enemy whose
        // mask leaves them out.
        const engine::Ray ray{from + glm::vec3(0, _height, 0), direction, length,
                              _obstacles | Layers::MaskWall};
        return !engine::Physics::Get().Raycast(ray, hit);
    };
    // The distance is tested first and spares both casts when the hero is too far. The second ray
    // runs back from the hero to find what the first one began in.
    return length <= distance && isFree(Position(), way) && isFree(Position() + way, -way);
}

float EnemyHeading::CalculateWalkDuration(float speed) const {
    // Keeps the division below from a zero speed. A negative speed is fine, as its absolute value
    // is used.
    if (speed == 0) return 0;
    engine::RaycastHit hit;
    const engine::Ray ahead{.origin = Position() + glm::vec3(0, _height, 0),
                            .direction = _pivot->Forward(),
                            .mask = Layers::Mask({"Border", "Wall", "Water", "Default"})};
    // A wall 3 metres ahead at speed 2 gives 1.5 seconds, times the reserve 150.
    return engine::Physics::Get().Raycast(ahead, hit) ? hit.distance / std::abs(speed) * WalkReserve : 0;
}

}  // namespace game
