#pragma once
#include "combat/projectiles/Projectile.h"

namespace game {

// Drifts, also through walls, and hurts whoever is in it.
class CloudProjectile final : public Projectile {
public:
    static constexpr int MaxCount = 20;

    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);
    void Show(InstancedProjectileRendererService& renderer);

    glm::vec3 Scale() const override { return {_radius, 1, _radius}; }
    float ParabolicCoordinate() const override { return 1; }

private:
    float _lifetime = 0;  // seconds left
    float _speed = 0, _angularSpeed = 0, _radius = 0;
};

}  // namespace game
