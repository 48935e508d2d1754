/*
 * Flies a thrown shot to a fixed point, with its place computed from the elapsed time and not from
 * the last place. Launch settles the flight time and the height of the arc; Fly then moves the
 * shot and casts a ray along the step it has just made.
 */
#include "combat/projectiles/ArcProjectile.h"

#include <algorithm>

#include "engine/physics/Physics.h"

namespace game {
namespace {

constexpr float FullArcDistance = 5;  // shorter throws are flatter

}  // namespace

void ArcProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    _from = shot.From;
    _to = {shot.To.x, 0, shot.To.z};
    _direction = glm::vec3(0);
    _coordinate = -1;
    _time = 0;
    const float distance = glm::length(glm::vec2(_to.x - _from.x, _to.z - _from.z));
    const float speed = shot.Speed * speedFactor;
    _timeTotal = speed > 0 ? distance / speed : 0;
    const float part = std::min(distance / FullArcDistance, 1.0f);
    // Squaring makes short throws much flatter: at 2.5 metres part is 0.5, so the top lies only a
    // quarter of the way from the starting height to ArcHeight.
    _arcHeight = glm::mix(_from.y, shot.Behaviour->ArcHeight, part * part);
}

void ArcProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    if (BeginsInTarget(around)) return;
    _time += deltaTime;
    const float passed = _timeTotal > 0 ? _time / _timeTotal : 1;
    _coordinate = 2 * passed - 1;
    const float onWay = std::min(passed, 1.0f);
    const float base = _coordinate < 0 ? 0 : _from.y;
    const float lift = std::max(1 - _coordinate * _coordinate, 0.0f);
    const glm::vec3 before = std::exchange(
        _position,
        {glm::mix(_from.x, _to.x, onWay), glm::mix(base, _arcHeight, lift), glm::mix(_from.z, _to.z, onWay)});
    const float step = glm::distance(before, _position);
    if (step > 0) _direction = (_position - before) / step;

    // Comes before the ray, so the last step hits nothing on its way and the shot ends exactly at
    // its goal.
    if (_time >= _timeTotal) return Expire(ProjectileExpirationReason::Lifetime, _to);
    engine::RaycastHit hit;
    // Begins 1 metre behind the previous place and reaches 0.1 metres past the new one: a step of
    // 0.4 gives a ray of 1.5.
    if (engine::Physics::Get().Raycast({before - _direction, _direction, step + 1.1f, _mask}, hit)) {
        if (!HitsTarget(hit, around)) Expire(ProjectileExpirationReason::HitObstacle, hit.point, hit.normal);
    } else {
        StopsAtShield(_position, around);
    }
}

}  // namespace game
