/*
 * Lets a cloud drift towards the hero and hurt what it overlaps, with a sphere test in place of a
 * ray. In each frame it ages, turns, moves and then looks for a target around its new place. A hit
 * doesn't end it, so it can hurt again in the next frame.
 */
#include "combat/projectiles/CloudProjectile.h"

#include <algorithm>

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "engine/physics/Physics.h"
#include "run/level/ILevelTargets.h"

namespace game {

void CloudProjectile::Launch(const ProjectileSpawn& shot, float speedFactor) {
    _position.y = std::clamp(_position.y, 0.5f, 1.0f);
    _lifetime = shot.Behaviour->CloudLifetime;
    _radius = shot.Behaviour->CloudRadius;
    _speed = shot.Speed * speedFactor;
    _angularSpeed = shot.Behaviour->AngularSpeed;
}

void CloudProjectile::Show(InstancedProjectileRendererService& renderer) {
    renderer.AddProjectile(framework::Lent<IProjectileView>(this), false);
}

void CloudProjectile::Fly(float deltaTime, const ProjectileSurroundings& around) {
    _lifetime -= deltaTime;
    // Dispose and not Expire, so the cloud ends without reporting an expiration.
    if (_lifetime < 0) return Dispose();
    HomeIn(_direction, _position, around.Hero, _angularSpeed * deltaTime);
    _position += _direction * (_speed * deltaTime);

    engine::Collider* found = nullptr;  // one in each frame
    if (engine::Physics::Get().OverlapSphere(_position, _radius, _mask, std::span(&found, 1)) == 0) return;
    // A collider without a hit handler is passed over, and nothing else is tried in this frame.
    if (auto* target = around.Targets.HitHandlerCache().GetHitHandler(*found)) {
        target->Hit(HitInfo(*_load.Damage, 1, DamageType::Projectile, DamageElement::Physical));
    }
}

}  // namespace game
