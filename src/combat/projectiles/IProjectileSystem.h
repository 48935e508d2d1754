#pragma once
#include "framework/pools/IActivity.h"
#include "run/level/ILevelProjectiles.h"

namespace game {

enum class ProjectileExpirationReason { HitTarget, HitObstacle, Lifetime };

// How a shot ended by itself. One that somebody disposes ends without a word.
struct ProjectileExpiration {
    ProjectileExpirationReason Reason = ProjectileExpirationReason::Lifetime;
    glm::vec3 Position{0}, Direction{0};
    glm::vec3 Normal{0};  // of the obstacle that was hit
};
using OnProjectileExpired = framework::Callback<void(const ProjectileExpiration&)>;

// Lets shots fly.
class IProjectileSystem : public virtual framework::IUpdatableSystem {
public:
    // Heeds the shot's flight, damage and OnTargetHit, which hears only of hits on the hero's side; what
    // follows when it ends is the caller's business. `speedFactor`: of all shots of the level. Null when
    // there are too many, or when nothing flies like that.
    virtual Activity SpawnProjectile(const ProjectileSpawn& shot, OnProjectileExpired onExpired,
                                     float speedFactor) = 0;
};

}  // namespace game
