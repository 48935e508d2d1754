#pragma once
#include "combat/Activities.h"
#include "configuration/view/EnemiesViewConfiguration.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct Bounce {
    engine::Handle<engine::SceneObject> pivot;
    glm::vec3 localScale{1};  // at rest
    configuration::EffectAxis axis = configuration::EffectAxis::Default;
    std::optional<engine::Curve> curve;  // factor over seconds; the system's own if none
    float time = 0;
    bool IsLost() const { return !pivot; }
    void OnEnd() const {
        if (pivot) pivot->SetLocalScale(localScale);
    }
};

// Squeezes and stretches a figure that was hit, without changing its volume.
class BounceSys final : public AActivitySystem<Bounce, framework::IImplicitlyDisposableActivity> {
public:
    BounceSys(engine::Curve defaultCurve, configuration::EffectAxis defaultAxis)
        : _curve(std::move(defaultCurve)), _axis(defaultAxis) {}

    EndingActivity StartBounceActivity(engine::Handle<engine::SceneObject> pivot, const glm::vec3& localScale,
                                       bool useDefaultSettings, configuration::EffectAxis axis,
                                       const engine::Curve& curve);

    void OnUpdate(float deltaTime) override;

private:
    engine::Curve _curve;
    configuration::EffectAxis _axis;
};

}  // namespace game
