#include "enemies/EnemyHeading.h"

#include <algorithm>
#include <cmath>

#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr int RandomTries = 10;
constexpr float FreeWay = 5, EnoughWay = 2;  // of his radius
constexpr float AroundPlayer = 4;
constexpr float WalkReserve = 100;  // an obstacle ends a walk, not the clock

engine::IRandom& Chance() { return *engine::Platform::Current().Random; }

glm::vec3 Flat(const glm::vec3& way) { return {way.x, 0, way.z}; }
// Zero stays zero.
glm::vec3 Unit(const glm::vec3& way) {
    const float length = glm::length(way);
    return length > 0 ? way / length : way;
}
glm::vec2 OnGround(const glm::vec3& way) { return {way.x, way.z}; }

bool Touches(const glm::vec3& centre, float radius, std::uint32_t mask) {
    engine::Collider* found[1];
    return engine::Physics::Get().OverlapSphere(centre, radius, mask, found) > 0;
}

}  // namespace

EnemyHeading::EnemyHeading(const EnemyView& view, configuration::EnemyType type, const PivotRefComp& hero)
    : _pivot(&view.Owner()),
      _hero(hero),
      _radius(view.ObstacleCheckRadius()),
      _height(view.ObstacleCheckHeight),
      _obstacles(Layers::GetEnemyObstacleMaskByType(type)) {}

void EnemyHeading::UpdateDirectionRandom() {
    glm::vec3 direction{0}, enough{0};
    for (int i = 0; i < RandomTries; ++i) {
        direction = Unit({Chance().Range(-1.0f, 1.0f), 0, Chance().Range(-1.0f, 1.0f)});
        const float free = FreeWayAlong(direction);
        if (free > EnoughWay * _radius) enough = direction;
        if (free >= FreeWay * _radius) break;
    }
    _direction->Val = OnGround(enough == glm::vec3(0) ? direction : enough);
}

float EnemyHeading::FreeWayAlong(const glm::vec3& direction) const {
    engine::RaycastHit hit;
    const float most = FreeWay * _radius;
    const engine::Ray ray{Position() + glm::vec3(0, _height, 0), direction, most, _obstacles};
    return engine::Physics::Get().SphereCast(ray, _radius, hit) ? hit.distance : most;
}

void EnemyHeading::UpdateDirectionToPlayer() {
    if (_hero.Val) _direction->Val = OnGround(Unit(Flat(_hero.Val->Position() - Position())));
}

void EnemyHeading::TurnToPlayer(float degrees) {
    if (!_hero.Val) return;
    const glm::vec2 way = OnGround(_hero.Val->Position() - Position()), old = _direction->Val;
    const float most = glm::radians(degrees);
    const float wanted = std::atan2(old.x * way.y - old.y * way.x, glm::dot(old, way));
    const float turn = std::clamp(wanted, -most, most);
    _direction->Val = {old.x * std::cos(turn) - old.y * std::sin(turn),
                       old.x * std::sin(turn) + old.y * std::cos(turn)};
}

void EnemyHeading::UpdateDirectionMirrored() {
    engine::RaycastHit hit;
    const engine::Ray ahead{.origin = Position() + glm::vec3(0, _height, 0),
                            .direction = Unit(Flat(_pivot->Forward())),
                            .mask = Layers::MaskEnemyObstacleSolid};
    if (!_hero.Val || !engine::Physics::Get().SphereCast(ahead, _radius, hit)) return;
    glm::vec3 way = Flat(_hero.Val->Position() - Position());
    if (Chance().Range(0, 10) % 2 == 0) {
        way += glm::vec3(Chance().Range(-AroundPlayer, AroundPlayer), 0,
                         Chance().Range(-AroundPlayer, AroundPlayer));
    }
    way = Unit(way);
    // With the hero behind a wall he would run against it for ever.
    if (FreeWayAlong(way) <= EnoughWay * _radius) return UpdateDirectionRandom();
    _direction->Val = OnGround(way);
}

void EnemyHeading::UpdateDirection(const glm::vec3& targetPoint) {
    const glm::vec3 way = Unit(Flat(targetPoint - Position()));
    if (way == glm::vec3(0)) return;
    _pivot->SetForward(way);
    _direction->Val = OnGround(way);
}

bool EnemyHeading::CheckWall() const {
    return Touches(Position() + glm::vec3(0, _height, 0), configuration::Constants::Level::WallCheckRadius,
                   Layers::MaskWall);
}

bool EnemyHeading::CanReachPlayer(float distance) const {
    if (!_hero.Val) return false;
    const glm::vec3 way = Flat(_hero.Val->Position() - Position());
    const float length = glm::length(way);
    engine::RaycastHit hit;
    const engine::Ray ray{Position() + glm::vec3(0, _height, 0), way, length, _obstacles};
    return length <= distance && !engine::Physics::Get().Raycast(ray, hit);
}

float EnemyHeading::CalculateWalkDuration(float speed) const {
    if (speed == 0) return 0;
    engine::RaycastHit hit;
    const engine::Ray ahead{.origin = Position() + glm::vec3(0, _height, 0),
                            .direction = _pivot->Forward(),
                            .mask = Layers::Mask({"Border", "Wall", "Water", "Default"})};
    return engine::Physics::Get().Raycast(ahead, hit) ? hit.distance / std::abs(speed) * WalkReserve : 0;
}

}  // namespace game
