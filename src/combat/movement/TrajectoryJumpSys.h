#pragma once
#include "combat/Activities.h"
#include "combat/movement/Airborne.h"
#include "engine/physics/CharacterController.h"

namespace game {

struct TrajectoryJump {
    engine::Handle<engine::CharacterController> character;
    glm::vec3 startPoint{0}, targetPosition{0};
    float duration = 0, height = 0;  // seconds, metres
    framework::Callback<void(bool landed)> onComplete;
    Airborne flight;
    float time = 0;
    bool IsLost() const { return !character; }
    void OnEnd() const { flight.Land(); }
};

// Lets somebody fly in an arc that begins and ends on the ground.
class TrajectoryJumpSys final : public AActivitySystem<TrajectoryJump> {
public:
    // velocity: metres per second over the ground. onComplete is told false at once when the level is
    // closing.
    Activity StartTrajectoryJumpActivity(engine::Handle<engine::CharacterController> character,
                                         const glm::vec3& targetPosition, float velocity, float height,
                                         framework::Callback<void(bool)> onComplete);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
