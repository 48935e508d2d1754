#pragma once
#include "framework/fsm/AFsmNodeCtx.h"
#include "run/IPlayerCtx.h"

namespace game {

// The hero of one level. The level makes him when his figure stands in the room, and opens him in a scope of
// its own together with what he needs there:
//
//     Make<CtxNodeScope>(hero)
//         ->AddChild(hero->CreateUIRectFollowNode())
//         ->AddChild(hero->CreateHpBarNode())
//         ->AddChild(hero->StartCameraFollowAct())
//         ->AddChild(hero->StartDefaultGroundEffect())
//         ->AddChild(hero->StartPushEnemiesActivity())
//         ->AddChild(hero->StartHitHandlerAct([&level] { level.OnPlayerKilled(true); }))
//         ->AddChild(hero->StartPathTargetAct());
class PlayerCtx final : public framework::AFsmNodeCtx, public virtual IPlayerCtx {
public:
    PlayerCtx(ILevelCtx& level, engine::Handle<game::PlayerView> view);

    // Keeps away what touches him.
    Activity StartPushEnemiesActivity();

    glm::vec3 OriginalScale() const override;
    ILevelCtx& LevelCtx() const override;
    engine::Handle<game::PlayerView> PlayerView() const override;

    std::shared_ptr<framework::INode> CreateHpBarNode() override;
    std::shared_ptr<framework::INode> CreateUIRectFollowNode() override;
    Activity StartCameraFollowAct() override;
    Activity StartHitHandlerAct(framework::Action onDead) override;
    std::shared_ptr<framework::IDisposable> StartDefaultGroundEffect() override;
    Activity StartPathTargetAct() override;

    Operation StartIterateEnemiesAroundActivity(float radius, OnHit action) override;
    Activity StartDamageSphereActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartRotatingSwordActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartRotatingShieldGuardActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartInvincibilityStarActivity(float duration, float cooldown) override;
    void SpawnDeathNovaBullet(const glm::vec3& position, const glm::vec3& direction, float timeout,
                              float preciseDt, float damageFactor, float explodeRadius) override;

protected:
    framework::IFsmNodeFactory& FsmNodeFactory() override;
};

}  // namespace game
