#pragma once
#include "combat/projectiles/Projectile.h"
#include "framework/lifetime/Ref.h"

namespace game {

// Marks the ground, then falls there from high above and hurts all around.
class MeteorProjectile final : public Projectile {
public:
    static constexpr int MaxCount = 100;

    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);
    void Show(InstancedProjectileRendererService& renderer);
    void Dispose() override;

private:
    class VisualPart;

    std::shared_ptr<VisualPart> _body, _mark;
    float _radius = 0;         // of the damage, metres
    float _spawnDuration = 0;  // of the warning, seconds
    float _speedFactor = 1;
    float _time = 0;
};

}  // namespace game
