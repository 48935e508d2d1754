#pragma once
#include "configuration/rules/Enemies.h"
#include "configuration/rules/Projectiles.h"
#include "run/Activity.h"
#include "run/IAbilityTarget.h"
#include "run/IProjectileView.h"
#include "run/IVisualEffectActivity.h"
#include "run/hits/HitHandler.h"

namespace game {

class InstancedProjectileRendererService;

// A shot of anybody but the hero's weapon.
struct ProjectileSpawn {
    using OnHit = framework::Callback<void(const glm::vec3& position, HitHandler& target)>;

    glm::vec3 From{0}, To{0};
    std::shared_ptr<const IDamageRangeSource> Damage;
    std::uint32_t TargetMask = 0;
    const configuration::ProjectilesTable::Behaviour* Behaviour = nullptr;  // a row of the rules
    std::string View;  // names an InstancedProjectileView
    const configuration::EnemiesTable::AttackPostEffect* AttackPostEffect = nullptr;  // optional
    float Duration = 0;                                                               // seconds
    float Speed = 0;                                                                  // metres per second
    glm::vec3 ShooterPosition{0};
    OnHit OnTargetHit;                                        // optional
    framework::Ref<IAbilityTarget> EnemySender;               // optional
    framework::Lent<IVisualEffectActivity> TrajectoryEffect;  // optional; ends with the shot
};

// A sword that flies from the hero to an enemy by itself, again and again.
struct FlyingSwordSettings {
    engine::Handle<engine::SceneObject> Pivot;
    float TargetPickerRadius = 0;
    float SpawnRate = 0;  // seconds
    std::string ProjectileView;
    std::shared_ptr<const IDamageRangeSource> Damage;
    const configuration::ProjectilesTable::Behaviour* ProjectileBehaviour = nullptr;
    ProjectileSpawn::OnHit OnTargetHit;
};

class ILevelProjectiles {
public:
    virtual ~ILevelProjectiles() = default;

    // With sounds, effects and what follows when it ends. Null when there are too many of its kind.
    virtual Activity SpawnProjectile(ProjectileSpawn shot) = 0;
    virtual Activity StartFlyingSwordSpawnerActivity(FlyingSwordSettings settings) = 0;

    // Draw whatever is handed to them until it is disposed: the hero's shots and coins; everything else.
    virtual InstancedProjectileRendererService& GraphicsProjectileRenderer() = 0;
    virtual InstancedProjectileRendererService& CommandBufferProjectileRenderer() = 0;

    // The hero's shots that stick in walls or in somebody for a while. The second kind goes where its parent
    // goes, and with him.
    virtual void SpawnLandedStaticBullet(const glm::mat4& pivot) = 0;
    virtual EndingActivity StartLandedAttachedBulletActivity(engine::Handle<engine::SceneObject> parent,
                                                             const glm::mat4& localPivot) = 0;
};

}  // namespace game
