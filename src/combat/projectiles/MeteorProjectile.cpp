/*
 * Runs a strike from above on one clock: the mark shrinks as a warning, the body drops, and the
 * landing hurts what _mask allows within the radius. Launch settles the landing point while
 * _direction still points at the target, then turns it downwards. The projectile itself isn't
 * drawn; Show hands its two parts to the renderer, and Fly moves and scales them. Dispose frees
 * both, also when it is reached through Expire.
 */
#include "combat/projectiles/MeteorProjectile.h"

#include <algorithm>

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "run/level/ILevelTargets.h"

namespace game {
namespace {

constexpr float MARK_SCALE_FROM_FACTOR = 2;  // the mark shrinks to its size
constexpr float METEOR_HEIGHT = 8;
constexpr float METEOR_LANDING_DURATION = 0.15f;
constexpr float GroundHeight = 0.1f;

}  // namespace

void MeteorProjectile::VisualPart::Show(const std::string& view, const glm::vec3& position,
                                        const glm::vec3& direction) {
    _view = view;
    _direction = direction;
    ShownPosition = position;
    // Nothing is to be seen until the first Fly gives it a size.
    ShownScale = glm::vec3(0);
    _shown = true;
}

void MeteorProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    _radius = shot.Behaviour->MeteorRadius;
    _spawnDuration = shot.Behaviour->MeteorSpawnTime;
    _speedFactor = speedFactor;
    _time = 0;

    // Never beyond the edge of the room.
    const glm::vec3 from(shot.From.x, GroundHeight, shot.From.z);
    _position = {shot.To.x, GroundHeight, shot.To.z};
    engine::RaycastHit border;
    const auto mask = configuration::Constants::Layers::MaskBorders;
    if (_direction != glm::vec3(0) &&
        engine::Physics::Get().Raycast({from, _direction, glm::distance(from, _position), mask}, border)) {
        // With radius 1, a border 6 m away and a target at 9 m, it lands at 4 m.
        _position = border.point - _direction * (2 * _radius);
    }
    _direction = {0, -1, 0};
    _body = _parts.GetFreeObject();
    _body->Show(_view, _position + glm::vec3(0, METEOR_HEIGHT, 0), _direction);
    _mark = _parts.GetFreeObject();
    _mark->Show("meteor_mark", _position, glm::vec3(0, 1, 0));
}

void MeteorProjectile::Show(InstancedProjectileRendererService& renderer) {
    renderer.AddProjectile(framework::Lent<IProjectileView>(_body), false);
    renderer.AddProjectile(framework::Lent<IProjectileView>(_mark), false);
}

void MeteorProjectile::Dispose() {
    Projectile::Dispose();
    // Both are null until the first Launch.
    for (VisualPart* part : {_body, _mark}) {
        if (part) part->Dispose();
    }
}

void MeteorProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    _time += _speedFactor * deltaTime;
    const glm::vec3 size(_radius + 0.5f);
    const float warned = _spawnDuration > 0 ? std::min(_time / _spawnDuration, 1.0f) : 1;
    // Negative during the warning. With 0.6 s of warning and speed 1, the body hangs 8 m up until
    // 0.6 s, is at 4 m at 0.675 s and lands at 0.75 s.
    const float fallen = (_time - _spawnDuration) / METEOR_LANDING_DURATION;
    if (fallen < 1) {
        // Reaches its size after a third of the warning; halfway there, radius 1.5 gives 2 * 1.5 =
        // 3.
        _mark->ShownScale = size * glm::mix(MARK_SCALE_FROM_FACTOR, 1.0f, std::min(warned * 3, 1.0f));
        _body->ShownScale = glm::vec3(warned);
        _body->ShownPosition.y = _position.y + METEOR_HEIGHT * (1 - std::max(fallen, 0.0f));
        return;
    }
    // Copies, as a callback may dispose this projectile while the damage is being dealt.
    const Load load = _load;
    const glm::vec3 position = _position;
    around.Targets.MakeAreaDamage(position, _radius, *load.Damage, 1, DamageType::Projectile,
                                  DamageElement::Physical, _mask, [&load](HitHandler& target) {
                                      if (IsHeroes(target) && load.OnTargetHit)
                                          load.OnTargetHit(target.Owner().Position(), target);
                                  });
    if (!IsDisposed()) Expire(ProjectileExpirationReason::Lifetime, position);
}

}  // namespace game
