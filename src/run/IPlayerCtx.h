#pragma once
#include "framework/fsm/AFsmNodeCtx.h"
#include "run/Activity.h"
#include "run/hits/HitHandler.h"

namespace game {

class ILevelCtx;
class PlayerView;

// The hero of a level, for his abilities and for the level that opens him.
class IPlayerCtx : public virtual framework::IFsmNodeContext {
public:
    using OnHit = framework::Callback<void(HitHandler&)>;

    virtual glm::vec3 OriginalScale() const = 0;  // abilities that make him larger go from here
    virtual ILevelCtx& LevelCtx() const = 0;
    virtual engine::Handle<game::PlayerView> PlayerView() const = 0;

    virtual std::shared_ptr<framework::Node> CreateHpBarNode() = 0;
    virtual std::shared_ptr<framework::Node> CreateUIRectFollowNode() = 0;
    virtual Activity StartCameraFollowAct() = 0;
    virtual Activity StartHitHandlerAct(framework::Action onDead) = 0;
    virtual std::shared_ptr<framework::IDisposable> StartDefaultGroundEffect() = 0;
    virtual Activity StartPathTargetAct() = 0;

    // ---- for abilities ----
    virtual Operation StartIterateEnemiesAroundActivity(float radius, OnHit action) = 0;
    // What circles around him; `projectile` names an InstancedProjectileView.
    virtual Activity StartDamageSphereActivity(const std::string& projectile, OnHit onHit) = 0;
    virtual Activity StartRotatingSwordActivity(const std::string& projectile, OnHit onHit) = 0;
    virtual Activity StartRotatingShieldGuardActivity(const std::string& projectile, OnHit onHit) = 0;
    virtual Activity StartInvincibilityStarActivity(float duration, float cooldown) = 0;
    virtual void SpawnDeathNovaBullet(const glm::vec3& position, const glm::vec3& direction, float timeout,
                                      float preciseDt, float damageFactor, float explodeRadius) = 0;
};

}  // namespace game
