#pragma once
#include <glm/gtc/quaternion.hpp>
#include <optional>

#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/animation/Animator.h"
#include "run/Activity.h"
#include "run/IVisualEffectActivity.h"
#include "run/hits/HitResult.h"
#include "run/stats/HealthComp.h"
#include "run/stats/References.h"

namespace game {

enum class CameraShakeSource { CriticalHit, EnemyKilled, BossKilled };
// How strong an enemy is for his kind: shown by his size, rim and health bar.
enum class MobGradeType { Common, Heroic, Super, Elite };

class HpBarViewV2;

// Where an effect stands: in the world, or below a parent.
struct EffectPlace {
    engine::Handle<engine::SceneObject> Parent;
    glm::vec3 Position{0};
    glm::quat Rotation{1, 0, 0, 0};
    float Scale = 1;
};

// A line on the ground that shows where an attack will go, in metres.
struct AttackLane {
    float Reach = 0;  // of each straight piece
    float Width = 0;
    bool StopsAtWalls = true;
};

// Starts an effect that the caller owns, to its end or `duration` seconds long. For systems that need nothing
// else of a level.
using StartEffect = framework::Callback<framework::Lent<IVisualEffectActivity>(
    const std::string& effect, const EffectPlace& place, std::optional<float> duration)>;

// What one sees and feels of a fight.
class ILevelEffects {
public:
    using Pivot = engine::Handle<engine::SceneObject>;
    using Owned = std::shared_ptr<framework::IDisposable>;

    virtual ~ILevelEffects() = default;

    // Plays to its end, or `duration` seconds. An unknown name is an error in the log and nothing else.
    virtual void SpawnVisualEffect(const std::string& effect, const EffectPlace& place,
                                   std::optional<float> duration = {}) = 0;
    // The same; the caller owns it.
    virtual framework::Lent<IVisualEffectActivity> StartVisualEffectActivity(
        const std::string& effect, const EffectPlace& place, std::optional<float> duration = {}) = 0;

    virtual Activity StartShakeCameraActivity(CameraShakeSource source) = 0;
    virtual Activity StartCameraFollowAct(Pivot target) = 0;
    // A short flash at the edges of the screen. Intensity from 0 to 1.
    virtual void ShowColorOverlay(const glm::vec3& color, float intensity) = 0;

    // The number above somebody who was hit.
    virtual EndingActivity StartScrollingHitInfoAct(const HitResult& result,
                                                    const RectTransformRefComp& anchor) = 0;
    // `onComplete` isn't called when the anchor is gone.
    virtual void SpawnHpBarView(
        bool isPlayersHpBar, MobGradeType grade, const RectTransformRefComp& parent, float heightOffset,
        framework::Callback<void(engine::Handle<HpBarViewV2> view, Owned handle)> onComplete) = 0;
    virtual Activity StartHpBarAct(engine::Handle<HpBarViewV2> view, std::shared_ptr<HealthComp> health) = 0;
    // A point of the screen that follows `pivot` once StartUIRectFollowAct has been called.
    virtual void SpawnUIRectFollowView(
        framework::Callback<void(engine::Handle<engine::RectTransform> view, Owned handle)> onComplete) = 0;
    virtual Activity StartUIRectFollowAct(Pivot pivot, std::shared_ptr<RectTransformRefComp> rect) = 0;

    virtual Activity StartShadowBlobActivity(Pivot target, float scale) = 0;
    // Where a shot will go, with its bounces off walls.
    virtual Activity StartDrawTrajectoryAct(Pivot pivot, std::int32_t obstacleBounce,
                                            const AttackLane& lane) = 0;
    virtual Activity StartDrawDestinationTrajectoryAct(framework::Lent<IVisualEffectActivity> effect,
                                                       Pivot pivot, std::int32_t obstacleBounce) = 0;
    // Squeezes somebody who was hit, and pushes his figure back.
    virtual EndingActivity StartBounceActivity(Pivot pivot, const glm::vec3& localScale,
                                               bool useDefaultSettings, configuration::EffectAxis axis,
                                               const engine::Curve& curve) = 0;
    virtual EndingActivity StartBouncePushActivity(Pivot pivot, const glm::vec3& direction) = 0;
    // Keeps a yes-or-no parameter of the animator true.
    virtual Activity StartAnimatorBoolPropAct(engine::Handle<engine::Animator> animator,
                                              engine::AnimatorId property) = 0;
    // One after the other in each queue. Disposing the link ends the whole queue for good.
    virtual Activity QueueActivity(const std::string& queue,
                                   framework::Callback<EndingActivity()> factory) = 0;
};

}  // namespace game
