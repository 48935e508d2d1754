/*
 * Holds what shots share: arming, hitting, stopping at shields and ending. A shot is alive while
 * _load has its Damage, so Arm needs a damage source, and Dispose frees the shot by emptying
 * _load. Callbacks may end or reuse the shot, which is why the methods copy what they still need
 * before calling out.
 */
#include "combat/projectiles/Projectile.h"

#include <algorithm>

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/targets/LineOfSight.h"
#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "run/level/ILevelTargets.h"

namespace game {

namespace Layers = configuration::Constants::Layers;

void Projectile::Arm(const ProjectileSpawn& shot, OnProjectileExpired onExpired) {
    _view = shot.View;
    _position = shot.From;
    _direction = engine::GroundDirection(shot.To - shot.From);
    _mask = shot.TargetMask;
    _isFresh = true;
    _load = {shot.Damage, shot.OnTargetHit, std::move(onExpired), shot.TrajectoryEffect};
}

void Projectile::Show(InstancedProjectileRendererService& renderer) {
    renderer.AddProjectile(framework::Lent<IProjectileView>(this), true);
}

void Projectile::Expire(ProjectileExpirationReason reason, const glm::vec3& position,
                        const glm::vec3& normal) {
    const Load load = _load;
    // Comes before the callback, so whoever listens finds the shot already ended.
    Dispose();
    if (load.OnExpired) load.OnExpired({reason, position, _direction, normal});
}

bool Projectile::BeginsInTarget(const ProjectileSurroundings& around) {
    engine::RaycastHit hit;
    // The flag is cleared first, so the test runs once per shot. Solid obstacles are masked out
    // and don't count at the start.
    return std::exchange(_isFresh, false) &&
           FindAtStart(_position, _mask & ~Layers::MaskObstacleSolid, hit) && HitsTarget(hit, around);
}

bool Projectile::HitsTarget(const engine::RaycastHit& hit, const ProjectileSurroundings& around) {
    HitHandler* target = around.Targets.HitHandlerCache().GetHitHandler(*hit.collider);
    if (!target) return false;
    const Load load = _load;
    const glm::vec3 direction = _direction;
    // Ends first: OnExpired is called before the damage, and OnTargetHit after it.
    Expire(ProjectileExpirationReason::HitTarget, hit.point);
    load.Strike(*target, hit.point, direction);
    return true;
}

void Projectile::Load::Strike(HitHandler& target, const glm::vec3& point, const glm::vec3& direction,
                              DamageElement element) const {
    const bool landed = target.Hit(HitInfo(*Damage, 1, DamageType::Projectile, element, direction));
    if (landed && IsHeroes(target) && OnTargetHit) OnTargetHit(point, target);
}

bool Projectile::StopsAtShield(const glm::vec3& position, const ProjectileSurroundings& around) {
    if (!(_mask & Layers::MaskPlayer)) return false;
    const auto& shields = around.Shields.Shields;
    // The first match counts, not the nearest; the edge belongs to the shield, so at radius 2 a
    // distance of 2 still stops the shot.
    const auto shield = std::ranges::find_if(
        shields, [&](const ShieldParams& at) { return glm::distance(at.Position, position) <= at.Radius; });
    if (shield == shields.end()) return false;
    Expire(ProjectileExpirationReason::HitTarget, shield->Position);
    return true;
}

bool IsHeroes(const HitHandler& target) {
    return Layers::Includes(Layers::MaskPlayer, target.Owner().Layer());
}

void HomeIn(glm::vec3& direction, const glm::vec3& position, const PivotRefComp& hero, float degrees) {
    if (degrees <= 0 || !hero.Val) return;
    // At 90 degrees per second and a frame of 0.1 s the limit is 9 degrees.
    direction = engine::TurnedTowards(direction, hero.Val->Position() - position, degrees);
}

}  // namespace game
