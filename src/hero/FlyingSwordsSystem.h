#pragma once
#include "combat/Activities.h"
#include "run/level/ILevelMovement.h"
#include "run/level/ILevelProjectiles.h"
#include "run/level/ILevelTargets.h"

namespace configuration {
class GameConfiguration;
}
namespace engine {
class IRandom;
}

namespace game {

struct SwordSpawner {
    FlyingSwordSettings settings;
    float time = 0;  // seconds since the last sword

    bool IsLost() const { return !settings.Pivot; }
};

// Swords that appear beside the hero, take aim at somebody near and fly off as ordinary shots.
class FlyingSwordsSystem final : public AActivitySystem<SwordSpawner> {
public:
    FlyingSwordsSystem(ILevelTargets& targets, ILevelMovement& movement, ILevelProjectiles& projectiles,
                       const configuration::GameConfiguration& configuration, engine::IRandom& random)
        : _targets(targets),
          _movement(movement),
          _projectiles(projectiles),
          _configuration(configuration),
          _random(random) {}

    // A sword each `SpawnRate` seconds, as long as somebody is within reach.
    Activity StartSwordSpawnerActivity(FlyingSwordSettings settings);

    void OnUpdate(float deltaTime) override;
    void Dispose() override;

private:
    // One that still grows and waits.
    class Sword final : public virtual IProjectileView {
    public:
        const std::string& View() const override { return settings.ProjectileView; }
        glm::vec3 Position() const override { return position; }
        glm::vec3 Direction() const override { return direction; }
        glm::vec3 Scale() const override { return scale; }
        float ParabolicCoordinate() const override { return 0; }
        bool Enabled() const override { return true; }
        bool IsDisposed() const override { return !settings.ProjectileBehaviour; }
        void Dispose() override { settings = {}; }

        FlyingSwordSettings settings;
        glm::vec3 position{0}, direction{0}, scale{0};
        float time = 0;
    };

    void StartSword(const FlyingSwordSettings& settings);
    void Launch(const Sword& sword);

    ILevelTargets& _targets;
    ILevelMovement& _movement;
    ILevelProjectiles& _projectiles;
    const configuration::GameConfiguration& _configuration;
    engine::IRandom& _random;
    framework::Pool<Sword> _swords;
    std::vector<glm::vec3> _near;  // kept, so that nothing allocates
};

}  // namespace game
