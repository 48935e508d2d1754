/*
 * Moves characters along a sine arc by setting their position each frame, between the start and a
 * fixed target. Starting a jump turns distance and velocity into a duration; the update derives
 * the place from the share of it that has passed.
 */
#include "combat/movement/TrajectoryJumpSys.h"

#include <glm/gtc/constants.hpp>

namespace game {

Activity TrajectoryJumpSys::StartTrajectoryJumpActivity(engine::Handle<engine::CharacterController> character,
                                                        const glm::vec3& targetPosition, float velocity,
                                                        float height,
                                                        framework::Callback<void(bool)> onComplete) {
    if (IsDisposed()) {
        if (onComplete) onComplete(false);
        return nullptr;
    }
    const engine::SceneObject& object = character->Owner();
    const glm::vec3 start = object.Position();
    // 6 metres at 12 metres per second take 0.5 seconds. Without velocity the duration is 0, so
    // the first update lands the jump before it could divide by it.
    const float duration = velocity > 0 ? glm::distance(start, targetPosition) / velocity : 0;
    return _activities.Start(
        {character, start, targetPosition, duration, height, std::move(onComplete), Airborne(object)});
}

void TrajectoryJumpSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](TrajectoryJump& jump) {
        engine::SceneObject& object = jump.character->Owner();
        jump.time += deltaTime;
        if (jump.time >= jump.duration) {
            object.SetPosition(jump.targetPosition);
            if (jump.onComplete) jump.onComplete(true);
            return false;
        }
        const float share = jump.time / jump.duration;
        // The sine is 0 at both ends and 1 at half time, where the full height is added.
        const float arc = std::sin(share * glm::pi<float>()) * jump.height;
        object.SetPosition(glm::mix(jump.startPoint, jump.targetPosition, share) + glm::vec3(0, arc, 0));
        return true;
    });
}

}  // namespace game
