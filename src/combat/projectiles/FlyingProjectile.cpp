/*
 * Moves shots that fly level and checks the way ahead by a ray before each step. A Fly method ages
 * the shot, turns it towards the hero and calls Advance, which asks IsStopped about targets, walls
 * and bounces, then moves the shot and tests for shields. Ending the shot has to end the frame's
 * work too, so Age and IsStopped tell their callers whether to go on. The tornado adds a sideways
 * drift to the same path.
 */
#include "combat/projectiles/FlyingProjectile.h"

#include <algorithm>
#include <cmath>
#include <glm/gtc/constants.hpp>

#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "engine/core/Rotations.h"
#include "engine/physics/Physics.h"
#include "framework/debug/DebugTools.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr float BackOff = 0.33f;  // the ray begins so far behind it
constexpr float SameBounce = 1;   // closer hits count as one bounce, metres

// Nobody is safe in a wall: shots go on to a hero who stands inside one.
bool HidesHero(const glm::vec3& wall, const PivotRefComp& hero) {
    // Distances are measured without height. This cheap test spares the overlap query for walls
    // more than 2 metres from the hero.
    constexpr float Thickness = 2, Inside = 0.01f;  // metres
    if (!hero.Val || glm::distance(engine::Flat(wall), engine::Flat(hero.Val->Position())) > Thickness)
        return false;
    engine::Collider* found[1];
    const glm::vec3 centre = hero.Val->Position() + glm::vec3(0, 0.5f, 0);
    return engine::Physics::Get().OverlapSphere(centre, Inside, Layers::MaskWall, found) > 0;
}

void ShowCast(const engine::Ray& ray, const engine::RaycastHit& hit) {
    using framework::DebugTools;
    constexpr glm::vec3 Tip{0.05f, 0.05f, 0.05f};
    const glm::quat rotation = engine::LookRotation(ray.direction);
    DebugTools::DrawBoxCastBox(ray.origin, Tip, rotation, ray.direction, ray.length, DebugTools::Searching);
    if (!hit.collider) return;
    DebugTools::DrawBoxCastOnHit(ray.origin, 2.0f * Tip, rotation, ray.direction, hit.distance,
                                 DebugTools::Striking);
}

}  // namespace

void FlyingProjectile::Launch(const ProjectileSpawn& shot, float speedFactor, float lowest) {
    // The clamp needs lowest to be no more than 1.
    _position.y = std::clamp(_position.y, lowest, 1.0f);
    _mask |= shot.Behaviour->Collisions ? Layers::MaskObstacleSolid : Layers::MaskBorders;
    _speed = shot.Speed * speedFactor;
    _angularSpeed = shot.Behaviour->AngularSpeed;
    _obstacleBounce = shot.Behaviour->ObstacleBounce;
    _shooterPosition = shot.ShooterPosition;
    _lastBounce.reset();
    _time = 0;
}

// Takes the place of Launch for a shot that splits off, so it has to set each field that Launch
// sets. The copied shooter position is the parent's current one: if the parent has already passed
// the shooter, the new shot doesn't ignore walls for him either.
void FlyingProjectile::LaunchLike(const FlyingProjectile& parent, const std::string& view,
                                  const glm::vec3& direction) {
    _view = view;
    _position = parent._position;
    _direction = direction;
    _mask = parent._mask;
    _isFresh = false;
    _load = parent._load;
    _load.Mark = {};  // shows where the parent lands
    _speed = parent._speed;
    _angularSpeed = 0;
    _obstacleBounce = parent._obstacleBounce;
    _shooterPosition = parent._shooterPosition;
    _lastBounce.reset();
    _time = 0;
}

bool FlyingProjectile::Age(float deltaTime, float lifetime) {
    _time += deltaTime;
    if (_time <= lifetime) return true;
    // Running out of time reports no expiration, unlike hitting a wall.
    Dispose();
    return false;
}

void FlyingProjectile::Advance(float deltaTime, const ProjectileSurroundings& around,
                               const glm::vec3& drift) {
    if (BeginsInTarget(around)) return;
    const glm::vec3 way = _direction * (_speed * deltaTime) + drift;
    if (IsStopped(glm::length(way), around)) return;
    _position += way;
    StopsAtShield(_position, around);
}

bool FlyingProjectile::IsStopped(float way, const ProjectileSurroundings& around) {
    engine::RaycastHit hit;
    // Starting behind the shot keeps a surface that it has just reached ahead of the origin. The
    // end lies 0.1 metres beyond the step: a way of 0.2 gives a length of 0.63.
    engine::Ray ray{_position - _direction * BackOff, _direction, way + BackOff + 0.1f, _mask};
    // Whoever it has passed lies ahead again when it turns back, with all walls between them.
    if (_shooterPosition && glm::dot(_direction, engine::Flat(*_shooterPosition - ray.origin)) < 0)
        _shooterPosition.reset();
    const bool meets = engine::Physics::Get().Raycast(ray, hit);
    if (framework::DebugTools::ShowsHits) ShowCast(ray, hit);
    if (!meets) return false;
    if (HitsTarget(hit, around)) return true;
    if (HidesHero(hit.point, around.Hero)) {
        // Changes only this ray, so the next frame sees walls again. The second cast can still
        // find a target or another obstacle behind the wall.
        ray.mask &= ~Layers::MaskWall;
        if (!engine::Physics::Get().Raycast(ray, hit)) return false;
        if (HitsTarget(hit, around)) return true;
    }

    if (_shooterPosition) {
        const glm::vec3 toShooter = *_shooterPosition - hit.point;
        // The shooter lies beyond the hit, so this wall is behind him and is ignored. Flying
        // towards positive x with a hit at x = 3 and the shooter at x = 5, the product is positive
        // and the shot goes on.
        if (_direction.x * toShooter.x + _direction.z * toShooter.z >= 0) return false;
    }
    if (_obstacleBounce < 1) {
        Expire(ProjectileExpirationReason::HitObstacle, hit.point, hit.normal);
        return true;
    }
    _direction = engine::GroundDirection(glm::reflect(_direction, hit.normal));
    // Each bounce starts the timeout anew.
    _time = 0;
    _shooterPosition.reset();
    // A hit within a metre of the last counted one turns the shot but uses up no bounce, so
    // touching one corner twice costs one.
    if (!_lastBounce || glm::distance(*_lastBounce, hit.point) > SameBounce) {
        --_obstacleBounce;
        _lastBounce = hit.point;
    }
    return false;
}

void HorizontalProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    FlyingProjectile::Launch(shot, speedFactor, 0.5f);
}

void HorizontalProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    if (!Age(deltaTime)) return;
    HomeIn(_direction, _position, around.Hero, _angularSpeed * deltaTime);
    Advance(deltaTime, around);
}

void TornadoProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    FlyingProjectile::Launch(shot, speedFactor, 0.1f);
    // Has to follow the base Launch, which sets the sheet's value; a tornado ends at the first
    // wall that counts.
    _obstacleBounce = 0;
    _amplitude = shot.Behaviour->Amplitude;
    _aside = glm::vec3(0);
    const float distance = glm::distance(engine::Flat(shot.From), engine::Flat(shot.To));
    const float time = distance / std::max(0.1f, shot.Speed * speedFactor);
    // Rounds to whole half swings, at least one, so that the sine is 0 on arrival. With a Period
    // of 2 and 4 seconds of flight, 8 / 3.14 = 2.55 becomes 3, and the period used is 3 * 3.14 / 4
    // = 2.36.
    const float turns = std::max(1.0f, std::round(shot.Behaviour->Period * time / glm::pi<float>()));
    _period = time > 0 ? turns * glm::pi<float>() / time : 0;
}

void TornadoProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    if (!Age(deltaTime)) return;
    // Homes in from the middle line and not from the swayed place, or the swaying itself would
    // steer it.
    HomeIn(_direction, _position - _aside, around.Hero, _angularSpeed * deltaTime);
    // Dividing by the period makes _amplitude the highest sideways speed, since the slope of this
    // sine is _amplitude times a cosine.
    const float aside = _period > 0 ? _amplitude / _period * std::sin(_period * _time) : 0;
    // Only the change since the last frame, because _position already contains the old offset.
    const glm::vec3 drift = engine::Turned(_direction, 90) * aside - _aside;
    _aside += drift;
    Advance(deltaTime, around, drift);
}

}  // namespace game
