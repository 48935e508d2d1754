#pragma once
#include <string_view>
#include <vector>

#include "combat/projectiles/IProjectileSystem.h"
#include "framework/lifetime/ADisposable.h"
#include "run/stats/References.h"

namespace configuration {
struct EnemiesViewConfiguration;
}

namespace game {

class ILevelTargets;

// Every shot of a level but those of the hero's weapon. Each flies the way that its behaviour's archetype
// names. Ends with the gates' opening.
class ProjectileSystemGroup final : public framework::ADisposable, public virtual IProjectileSystem {
public:
    // `shields` stop shots, `hero` is where they home in on.
    ProjectileSystemGroup(ILevelTargets& targets, InstancedProjectileRendererService& renderer,
                          const PlayerShieldsGuardComp& shields, const PivotRefComp& hero,
                          const configuration::EnemiesViewConfiguration& looks);

    Activity SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired,
                             float speedFactor) override;
    void OnUpdate(float deltaTime) override;

private:
    struct Archetype {
        std::string_view Name;
        framework::Ref<IProjectileSystem> System;
    };
    std::vector<Archetype> _systems;  // in the order in which they run
};

}  // namespace game
