/*
 * Passes each shot to the system whose name equals the archetype of the shot's behaviour, and runs
 * all these systems from one update. The constructor expands the list of flights into pairs of
 * name and system; spawning searches the pairs from the front, and the update walks them in the
 * same order. One kind, defined here, has no flight: it reports its end while the shot is still
 * being spawned.
 */
#include "combat/projectiles/ProjectileSystemGroup.h"

#include "combat/projectiles/ArcProjectile.h"
#include "combat/projectiles/Archetypes.h"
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
    ProjectileInstantSystem(const ProjectileSurroundings&, InstancedProjectileRendererService&) {}

    Activity SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired, float) override {
        const glm::vec3 direction = engine::NormalizedOrZero(shot.To - shot.From);
        // Runs before the caller has got his return value, so what he does on expiry must not rely
        // on it. Nothing has moved, so the place reported is the start.
        if (onExpired) onExpired({ProjectileExpirationReason::Lifetime, shot.From, direction});
        return nullptr;
    }
    void OnUpdate(float) override {}
};

}  // namespace

ProjectileSystemGroup::ProjectileSystemGroup(ILevelTargets& targets,
                                             InstancedProjectileRendererService& renderer,
                                             const PlayerShieldsGuardComp& shields, const PivotRefComp& hero,
                                             const configuration::EnemiesViewConfiguration& looks) {
    const ProjectileSurroundings around{targets, shields, hero, looks};
// The name of the entry becomes the string that archetypes are compared with, so renaming an entry
// changes which behaviours find it. The type is variadic so that commas between template arguments
// don't split it.
#define ADD_SYSTEM(Kind, ...) \
    _systems.push_back({#Kind, Add(framework::Make<__VA_ARGS__>(around, renderer))});
    PROJECTILE_FLIGHTS(ADD_SYSTEM)
}

Activity ProjectileSystemGroup::SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired,
                                                float speedFactor) {
    // Here, as for an archetype that no system bears, the shot is dropped without a call to
    // `onExpired`.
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
