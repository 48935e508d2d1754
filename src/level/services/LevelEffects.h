#pragma once
#include "engine/tween/Tween.h"
#include "run/level/ILevelEffects.h"

namespace configuration {
class GameConfiguration;
}
namespace engine {
class Camera;
}

namespace game {

class HudView;
class LevelSystems;

class LevelEffects : public virtual ILevelEffects {
public:
    LevelEffects(LevelSystems& systems, const configuration::GameConfiguration& configuration,
                 engine::Handle<HudView> hud, engine::Handle<engine::Camera> camera);

    void SpawnVisualEffect(const std::string& effect, const EffectPlace& place,
                           std::optional<float> duration) override;
    framework::Lent<IVisualEffectActivity> StartVisualEffectActivity(const std::string& effect,
                                                                     const EffectPlace& place,
                                                                     std::optional<float> duration) override;
    Activity StartShakeCameraActivity(CameraShakeSource source) override;
    Activity StartCameraFollowAct(Pivot target) override;
    void ShowColorOverlay(const glm::vec3& color, float intensity) override;

    EndingActivity StartScrollingHitInfoAct(const HitResult& result,
                                            const RectTransformRefComp& anchor) override;
    void SpawnHpBarView(
        bool isPlayersHpBar, MobGradeType grade, const RectTransformRefComp& parent, float heightOffset,
        framework::Callback<void(engine::Handle<HpBarViewV2> view, Owned handle)> onComplete) override;
    Activity StartHpBarAct(engine::Handle<HpBarViewV2> view, std::shared_ptr<HealthComp> health) override;
    void SpawnUIRectFollowView(
        framework::Callback<void(engine::Handle<engine::RectTransform> view, Owned handle)> onComplete)
        override;
    Activity StartUIRectFollowAct(Pivot pivot, std::shared_ptr<RectTransformRefComp> rect) override;

    Activity StartShadowBlobActivity(Pivot target, float scale) override;
    Activity StartDrawTrajectoryAct(Pivot pivot, std::int32_t obstacleBounce,
                                    const AttackLane& lane) override;
    Activity StartDrawDestinationTrajectoryAct(framework::Lent<IVisualEffectActivity> effect, Pivot pivot,
                                               std::int32_t obstacleBounce) override;
    EndingActivity StartBounceActivity(Pivot pivot, const glm::vec3& localScale, bool useDefaultSettings,
                                       configuration::EffectAxis axis, const engine::Curve& curve) override;
    EndingActivity StartBouncePushActivity(Pivot pivot, const glm::vec3& direction) override;
    Activity StartAnimatorBoolPropAct(engine::Handle<engine::Animator> animator,
                                      engine::AnimatorId property) override;
    Activity QueueActivity(const std::string& queue, framework::Callback<EndingActivity()> factory) override;

private:
    LevelSystems& _systems;
    const configuration::GameConfiguration& _configuration;
    engine::Handle<HudView> _hud;
    engine::Handle<engine::Camera> _camera;
    glm::vec4 _vignette{0};  // of the camera, when nothing flashes
    engine::Tween _overlay;
};

}  // namespace game
