#pragma once
#include "combat/projectiles/FlyingProjectile.h"
#include "combat/projectiles/ProjectileSystem.h"

namespace game {

// Flies straight on and sheds children all around from time to time.
class SpiralProjectile final : public FlyingProjectile {
public:
    void Launch(const ProjectileSpawn& shot, float speedFactor);
    void Fly(float deltaTime, const ProjectileSurroundings& around);
    bool IsVolleyDue(float deltaTime);
    const configuration::ProjectilesTable::Behaviour& Behaviour() const { return *_behaviour; }

private:
    const configuration::ProjectilesTable::Behaviour* _behaviour = nullptr;
    float _sinceChildSpawnTime = 0;
};

// Flies in a curve.
class SpiralChildProjectile final : public FlyingProjectile {
public:
    // angle: degrees from x towards z.
    void LaunchFrom(const SpiralProjectile& parent, float angle);
    void Fly(float deltaTime, const ProjectileSurroundings& around);

private:
    float _duration = 0;  // seconds
};

class ProjectileSpiralSystem final : public ProjectileSystem<SpiralProjectile> {
public:
    ProjectileSpiralSystem(const ProjectileSurroundings& around,
                           InstancedProjectileRendererService& renderer);

    void OnUpdate(float deltaTime) override;

private:
    framework::Ref<ProjectilePool<SpiralChildProjectile>> _children;
};

}  // namespace game
