#pragma once
#include <optional>

#include "combat/projectiles/Projectile.h"

namespace game {

// Flies close above the ground until it meets somebody, a wall that it doesn't bounce off, or a shield.
class FlyingProjectile : public Projectile {
public:
    static constexpr int MaxCount = 100;

protected:
    // The lowest height at which it flies; the highest is 1 metre.
    void Launch(const ProjectileSpawn& shot, float speedFactor, float lowest);
    void LaunchLike(const FlyingProjectile& parent, const std::string& view, const glm::vec3& direction);

    static constexpr float TIMEOUT = 15;  // seconds

    // False when its time is over, which ends it.
    bool Age(float deltaTime, float lifetime = TIMEOUT);
    void Advance(float deltaTime, const ProjectileSurroundings& around, const glm::vec3& drift = {});

    float _time = 0;          // since the launch or the last bounce
    float _angularSpeed = 0;  // degrees per second
    std::int32_t _obstacleBounce = 0;

private:
    bool IsStopped(float way, const ProjectileSurroundings& around);

    float _speed = 0;
    // Until it has passed him, walls behind the shooter don't count: he may stand close to one.
    std::optional<glm::vec3> _shooterPosition;
    std::optional<glm::vec3> _lastBounce;
};

// Straight on; may home in on the hero and bounce off walls.
class HorizontalProjectile final : public FlyingProjectile {
public:
    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);
};

// Sways from side to side, and is in the middle again when it reaches what it was shot at.
class TornadoProjectile final : public FlyingProjectile {
public:
    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);

private:
    float _period = 0;     // of the swaying, radians per second
    float _amplitude = 0;  // metres per second
    glm::vec3 _aside{0};   // how far it has swayed
};

}  // namespace game
