#pragma once
#include "combat/Activities.h"
#include "combat/movement/Airborne.h"
#include "engine/physics/CharacterController.h"
#include "run/hits/PushableHandlerCache.h"

namespace game {

struct CharacterJump {
    engine::Handle<engine::CharacterController> character;
    glm::vec3 landingPoint{0};
    float duration = 0;  // seconds
    framework::Action onCompleted;
    glm::vec3 initialPoint{0};
    float timePassed = 0;
    Airborne flight;
    bool IsLost() const { return !character; }
    void OnEnd() const { flight.Land(); }
};

// Jumps over everything to a place and pushes aside who stands there. Only the ground is crossed here: the
// figure's own animation goes up and down.
class CharacterJumpSys final : public AActivitySystem<CharacterJump> {
public:
    explicit CharacterJumpSys(PushableHandlerCache& pushables) : _pushables(pushables) {}

    // Calls onCompleted on landing; at once when the level is closing.
    Activity StartJumpActivity(engine::Handle<engine::CharacterController> character,
                               const glm::vec3& landingPoint, float duration, framework::Action onCompleted);

    void OnUpdate(float deltaTime) override;

private:
    void ClearLandingPoint(const CharacterJump& jump);

    PushableHandlerCache& _pushables;
};

}  // namespace game
