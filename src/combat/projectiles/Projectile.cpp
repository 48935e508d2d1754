#include "combat/projectiles/Projectile.h"

#include <algorithm>
#include <cmath>

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "configuration/constants/Layers.h"
#include "run/level/ILevelTargets.h"

namespace game {

void Projectile::Arm(const ProjectileSpawn& shot, OnProjectileExpired onExpired) {
    _view = shot.View;
    _position = shot.From;
    _direction = GroundDirection(shot.To - shot.From);
    _mask = shot.TargetMask;
    _load = {shot.Damage, shot.OnTargetHit, std::move(onExpired)};
}

void Projectile::Show(InstancedProjectileRendererService& renderer) {
    renderer.AddProjectile(framework::Lent<IProjectileView>(this), true);
}

void Projectile::Expire(ProjectileExpirationReason reason, const glm::vec3& position,
                        const glm::vec3& normal) {
    const Load load = _load;
    Dispose();
    if (load.OnExpired) load.OnExpired({reason, position, _direction, normal});
}

bool Projectile::HitsTarget(const engine::RaycastHit& hit, const ProjectileSurroundings& around) {
    HitHandler* target = around.Targets.HitHandlerCache().GetHitHandler(*hit.collider);
    if (!target) return false;
    const Load load = _load;
    const glm::vec3 direction = _direction;
    Expire(ProjectileExpirationReason::HitTarget, hit.point);
    load.Strike(*target, hit.point, direction);
    return true;
}

void Projectile::Load::Strike(HitHandler& target, const glm::vec3& point, const glm::vec3& direction,
                              DamageElement element) const {
    const bool isHeroes = configuration::Constants::Layers::MaskPlayer >> target.Owner().Layer() & 1;
    const bool landed = target.Hit(HitInfo(*Damage, 1, DamageType::Projectile, element, direction));
    if (landed && isHeroes && OnTargetHit) OnTargetHit(point, target);
}

bool Projectile::StopsAtShield(const glm::vec3& position, const ProjectileSurroundings& around) {
    const auto& shields = around.Shields.Shields;
    const auto shield = std::ranges::find_if(
        shields, [&](const ShieldParams& at) { return glm::distance(at.Position, position) <= at.Radius; });
    if (shield == shields.end()) return false;
    Expire(ProjectileExpirationReason::HitTarget, shield->Position);
    return true;
}

glm::vec3 GroundDirection(const glm::vec3& way) {
    const float length = std::hypot(way.x, way.z);
    return length > 0 ? glm::vec3(way.x / length, 0, way.z / length) : glm::vec3(0);
}

void HomeIn(glm::vec3& direction, const glm::vec3& position, const PivotRefComp& hero, float degrees) {
    if (degrees <= 0 || !hero.Val) return;
    const glm::vec3 wanted = GroundDirection(hero.Val->Position() - position);
    const float cross = direction.z * wanted.x - direction.x * wanted.z;
    const float angle = std::atan2(cross, glm::dot(direction, wanted));  // about the up axis
    const float turn = std::clamp(angle, -glm::radians(degrees), glm::radians(degrees));
    direction = glm::angleAxis(turn, glm::vec3(0, 1, 0)) * direction;
}

}  // namespace game
