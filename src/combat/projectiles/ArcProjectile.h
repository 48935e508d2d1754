#pragma once
#include "combat/projectiles/Projectile.h"

namespace game {

// Is thrown in an arc, over walls, and hits what its way touches.
class ArcProjectile final : public Projectile {
public:
    static constexpr int MaxCount = 200;

    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);

    float ParabolicCoordinate() const override { return _coordinate; }

private:
    glm::vec3 _from{0}, _to{0};
    float _time = 0, _timeTotal = 0;  // seconds
    float _arcHeight = 0;             // of its top
    float _coordinate = -1;
};

}  // namespace game
