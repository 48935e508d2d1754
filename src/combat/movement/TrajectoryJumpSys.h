#pragma once
#include "combat/Activities.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct TrajectoryJump {
    engine::Handle<engine::SceneObject> character;
    glm::vec3 startPoint{0}, targetPosition{0};
    float duration = 0, height = 0;  // seconds, metres
    framework::Callback<void(bool landed)> onComplete;
    float time = 0, velocityY = 0;
    bool IsLost() const { return !character; }
};

// Jumps in an arc.
class TrajectoryJumpSys final : public AActivitySystem<TrajectoryJump> {
public:
    // velocity: metres per second. onComplete is told false at once when the level is closing.
    Activity StartTrajectoryJumpActivity(engine::Handle<engine::SceneObject> character,
                                         const glm::vec3& targetPosition, float velocity, float height,
                                         framework::Callback<void(bool)> onComplete);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
