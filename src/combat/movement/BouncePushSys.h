#pragma once
#include "combat/Activities.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Curve.h"

namespace game {

struct BouncePush {
    engine::Handle<engine::SceneObject> pivot;
    glm::vec3 direction{0};  // in the world
    glm::vec3 origin{0};     // its place at rest, below its parent
    float time = 0;
    bool IsLost() const { return !pivot; }
    void OnEnd() const {
        if (pivot) pivot->SetLocalPosition(origin);
    }
};

// Knocks back the figure of somebody who was hit; he himself stays where he is.
class BouncePushSys final : public AActivitySystem<BouncePush, framework::IImplicitlyDisposableActivity> {
public:
    // Metres from its place over the share of time that has passed.
    explicit BouncePushSys(engine::Curve curve) : _curve(std::move(curve)) {}

    EndingActivity StartBounceActivity(engine::Handle<engine::SceneObject> pivot, const glm::vec3& direction);

    void OnUpdate(float deltaTime) override;

private:
    static constexpr float DURATION = 0.3f;

    engine::Curve _curve;
};

}  // namespace game
