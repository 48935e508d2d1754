#pragma once
#include "run/level/ILevelCtx.h"

namespace configuration {
class GameConfiguration;
struct InstancedProjectileView;
}  // namespace configuration

namespace game {

class AudioSystem;
class LevelSystems;
struct ProjectileExpiration;

// Shots with all that one hears and sees of them.
class LevelProjectiles : public virtual ILevelProjectiles {
public:
    LevelProjectiles(ILevelCtx& level, const IJourneyCtx& journey, LevelSystems& systems);

    Activity SpawnProjectile(ProjectileSpawn shot) override;
    Activity StartFlyingSwordSpawnerActivity(FlyingSwordSettings settings) override;
    InstancedProjectileRendererService& GraphicsProjectileRenderer() override;
    InstancedProjectileRendererService& CommandBufferProjectileRenderer() override;
    void SpawnLandedStaticBullet(const glm::mat4& pivot) override;
    EndingActivity StartLandedAttachedBulletActivity(engine::Handle<engine::SceneObject> parent,
                                                     const glm::mat4& localPivot) override;

private:
    using View = configuration::InstancedProjectileView;

    // What follows when the shot ends by itself.
    void OnExpired(const ProjectileSpawn& shot, const View& view, const ProjectileExpiration& end);
    void OnHeroHit(const View& view, const framework::Ref<IAbilityTarget>& sender);
    void PlaySound(const std::string& name);

    ILevelCtx& _level;
    LevelSystems& _systems;
    const configuration::GameConfiguration& _configuration;
    AudioSystem& _audio;
    float _speedFactor = 1;  // of shots at the hero; an ability slows them down
};

}  // namespace game
