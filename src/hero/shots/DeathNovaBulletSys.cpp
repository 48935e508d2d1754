/*
 * Flies shots straight ahead at one shared speed and ends each at the first thing its ray meets.
 * Every frame casts all rays from the old positions, then ages and moves each shot and resolves
 * its hit.
 */
#include "hero/shots/DeathNovaBulletSys.h"

#include "configuration/constants/Layers.h"
#include "engine/core/Rotations.h"
#include "run/IJourneyCtx.h"

namespace game {
namespace {

constexpr float FlightHeight = 0.5f;

}  // namespace

DeathNovaBulletSys::DeathNovaBulletSys(ILevelCtx& level, float speed,
                                       const configuration::InstancedProjectileView& view)
    : ABulletsSys(level), _level(level), _speed(speed), _view(view) {}

void DeathNovaBulletSys::CreateDeathNovaBullet(BulletSpawnInfo info, float explodeRadius) {
    // Shifts the start along the path by the time offset: at speed 10 and PreciseDt -0.02 it
    // begins 0.2 metres further on. Direction must have length 1 here, since it is normalized only
    // later, in Reset.
    info.Position += glm::vec3(0, FlightHeight, 0) - info.Direction * (_speed * info.PreciseDt);
    // Reach is set after Shoot because Reset puts it to 0.
    if (BulletAct* bullet = Shoot(info, _view.Name)) bullet->Reach = explodeRadius;
}

void DeathNovaBulletSys::OnUpdate(float deltaTime) {
    const float step = _speed * deltaTime;
    CastRays(
        [&](const BulletAct& bullet) -> engine::Ray {
            // The ray covers this frame's step plus the reach: speed 10, 0.02 seconds and reach
            // 0.5 give 0.7 metres.
            return {bullet.Pos, bullet.Dir, step + bullet.Reach,
                    configuration::Constants::Layers::MaskForPlayerProjectiles};
        },
        [&](BulletAct& bullet, const engine::RaycastHit& hit) {
            bullet.Timeout -= deltaTime;
            bullet.Pos += bullet.Dir * step;
            if (!hit.collider) return;
            Strike(bullet, hit);
            bullet.Dispose();
        });
}

void DeathNovaBulletSys::Strike(const BulletAct& bullet, const engine::RaycastHit& hit) {
    // Null means that the collider belongs to nobody who can be hit, so only the obstacle effect
    // is shown.
    HitHandler* target = _level.DeathNovaHitHandlerCache().GetHitHandler(*hit.collider);
    if (target) {
        target->Hit({*_level.JourneyCtx().PlayerDamageRange(), bullet.DamageFactor, DamageType::Projectile,
                     DamageElement::Physical, bullet.Dir});
    }
    const auto& effect = target ? _view.TargetHitEffect : _view.ObstacleHitEffect;
    if (!effect.empty())
        _level.SpawnVisualEffect(effect,
                                 {.Position = hit.point, .Rotation = engine::LookRotation(bullet.Dir)});
}

}  // namespace game
