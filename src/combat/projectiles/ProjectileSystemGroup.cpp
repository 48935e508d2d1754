#include "combat/projectiles/ProjectileSystemGroup.h"

#include "combat/projectiles/ArcProjectile.h"
#include "combat/projectiles/CloudProjectile.h"
#include "combat/projectiles/JetProjectile.h"
#include "combat/projectiles/MeteorProjectile.h"
#include "combat/projectiles/ProjectileSpiralSystem.h"
#include "engine/core/Directions.h"

namespace game {
namespace {

// Ends where it begins, at once: for attacks that consist of what follows.
class ProjectileInstantSystem final : public framework::ADisposable, public virtual IProjectileSystem {
public:
    Activity SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired, float) override {
        const glm::vec3 direction = engine::NormalizedOrZero(shot.To - shot.From);
        if (onExpired) onExpired({ProjectileExpirationReason::Lifetime, shot.From, direction});
        return nullptr;
    }
    void OnUpdate(float) override {}
};

}  // namespace

ProjectileSystemGroup::ProjectileSystemGroup(ILevelTargets& targets,
                                             InstancedProjectileRendererService& renderer,
                                             const PlayerShieldsGuardComp& shields,
                                             const PivotRefComp& hero) {
    const ProjectileSurroundings around{targets, shields, hero};
    using framework::Make;
    AddSystem("Arc", Make<ProjectileSystem<ArcProjectile>>(around, renderer));
    AddSystem("Horizontal", Make<ProjectileSystem<HorizontalProjectile>>(around, renderer));
    AddSystem("Meteor", Make<ProjectileSystem<MeteorProjectile>>(around, renderer));
    AddSystem("Cloud", Make<ProjectileSystem<CloudProjectile>>(around, renderer));
    AddSystem("Instant", Make<ProjectileInstantSystem>());
    AddSystem("DamageJet", Make<ProjectileSystem<JetProjectile>>(around, renderer));
    AddSystem("Tornado", Make<ProjectileSystem<TornadoProjectile>>(around, renderer));
    AddSystem("Spiral", Make<ProjectileSpiralSystem>(around, renderer));
}

void ProjectileSystemGroup::AddSystem(const char* archetype, std::shared_ptr<IProjectileSystem> system) {
    _systems.push_back({archetype, Add(std::move(system))});
}

Activity ProjectileSystemGroup::SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired,
                                                float speedFactor) {
    if (IsDisposed() || !shot.Behaviour) return nullptr;
    for (const auto& [archetype, system] : _systems) {
        if (archetype == shot.Behaviour->Archetype) {
            return system->SpawnProjectile(shot, std::move(onExpired), speedFactor);
        }
    }
    return nullptr;
}

void ProjectileSystemGroup::OnUpdate(float deltaTime) {
    if (IsDisposed()) return;
    for (const auto& [archetype, system] : _systems) system->OnUpdate(deltaTime);
}

}  // namespace game
