#pragma once
#include "combat/Activities.h"
#include "engine/physics/CharacterController.h"

namespace game {

struct CharacterCharge {
    engine::Handle<engine::CharacterController> character;
    float speed = 0;  // metres per second, times the direction's length
    glm::vec3 direction{0};
    float distanceToPass = 0;
    framework::Action onComplete;
    bool IsLost() const { return !character; }
};

// Rushes straight ahead over a distance.
class CharacterChargeSys final : public AActivitySystem<CharacterCharge> {
public:
    // Calls onComplete at the end of the way; at once when the level is closing.
    Activity StartChargeActivity(framework::Action onComplete,
                                 engine::Handle<engine::CharacterController> character, float speed,
                                 const glm::vec3& direction, float distance);

    void OnUpdate(float deltaTime) override;
};

}  // namespace game
