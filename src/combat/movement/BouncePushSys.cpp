#include "combat/movement/BouncePushSys.h"

#include "engine/core/Directions.h"

namespace game {

EndingActivity BouncePushSys::StartBounceActivity(engine::Handle<engine::SceneObject> pivot,
                                                  const glm::vec3& direction) {
    if (!pivot) return nullptr;
    // One that is still away from its place returns first.
    _activities.FindLink([&](const BouncePush& other) { return other.pivot == pivot; }).Dispose();
    return _activities.Start({pivot, engine::NormalizedOrZero(direction), pivot->LocalPosition()});
}

void BouncePushSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](BouncePush& push) {
        push.time += deltaTime;
        if (push.time >= DURATION) return false;
        const glm::vec3 way = push.direction * _curve.Evaluate(push.time / DURATION);
        // As large as its owner is.
        push.pivot->SetLocalPosition(push.origin + glm::inverse(push.pivot->Parent()->Rotation()) * way);
        return true;
    });
}

}  // namespace game
