#include "combat/movement/CharacterChargeSys.h"

#include "combat/movement/Steps.h"

namespace game {

Activity CharacterChargeSys::StartChargeActivity(framework::Action onComplete,
                                                 engine::Handle<engine::CharacterController> character,
                                                 float speed, const glm::vec3& direction, float distance) {
    Activity charge = _activities.Start({character, speed, direction, distance, onComplete});
    if (!charge && IsDisposed() && onComplete) onComplete();
    return charge;
}

void CharacterChargeSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](CharacterCharge& charge) {
        const float way = charge.speed * deltaTime;
        const glm::vec3 step(charge.direction.x * way, StepDown, charge.direction.z * way);
        charge.character->Move(step);
        charge.distanceToPass -= glm::length(step);
        if (charge.distanceToPass > 0) return true;
        if (charge.onComplete) charge.onComplete();
        return false;
    });
}

}  // namespace game
