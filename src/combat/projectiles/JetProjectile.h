#pragma once
#include "combat/projectiles/Projectile.h"

namespace game {

// A flame in front of the shooter that burns the hero, whatever stands between them.
class JetProjectile final : public Projectile {
public:
    static constexpr int MaxCount = 50;

    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);

    glm::vec3 Scale() const override { return {_width, 1, _reach}; }
    float ParabolicCoordinate() const override { return 1; }

private:
    glm::vec3 Centre() const { return _position + _direction * (_reach / 2); }
    void DrawPlate(const configuration::EnemiesViewConfiguration& looks) const;

    float _width = 0, _reach = 0;
    float _time = 0, _duration = 0;  // seconds
};

}  // namespace game
