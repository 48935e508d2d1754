#include "combat/movement/BounceSys.h"

namespace game {

EndingActivity BounceSys::StartBounceActivity(engine::Handle<engine::SceneObject> pivot,
                                              const glm::vec3& localScale, bool useDefaultSettings,
                                              configuration::EffectAxis axis, const engine::Curve& curve) {
    _activities.FindLink([&](const Bounce& other) { return other.pivot == pivot; }).Dispose();
    Bounce bounce{pivot, localScale, _axis};
    if (!useDefaultSettings) {
        bounce.axis = axis;
        bounce.curve = curve;
    }
    return _activities.Start(std::move(bounce));
}

void BounceSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](Bounce& bounce) {
        const engine::Curve& curve = bounce.curve ? *bounce.curve : _curve;
        const float duration = curve.EndTime();
        if (duration <= 0.001f) return true;  // waits for whoever started it
        bounce.time += deltaTime;
        if (bounce.time >= duration) return false;
        const float factor = std::max(0.1f, curve.Evaluate(bounce.time));
        glm::vec3 scale = bounce.localScale / std::sqrt(factor);
        const int along = bounce.axis == configuration::EffectAxis::X   ? 0
                          : bounce.axis == configuration::EffectAxis::Z ? 2
                                                                        : 1;
        scale[along] = bounce.localScale[along] * factor;
        bounce.pivot->SetLocalScale(scale);
        return true;
    });
}

}  // namespace game
