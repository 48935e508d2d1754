#include "combat/movement/TrajectoryJumpSys.h"

#include <glm/gtc/constants.hpp>

namespace game {
namespace {

constexpr float Gravity = -0.98f;  // of the arc's shape; it says nothing about real falls

}  // namespace

Activity TrajectoryJumpSys::StartTrajectoryJumpActivity(engine::Handle<engine::SceneObject> character,
                                                        const glm::vec3& targetPosition, float velocity,
                                                        float height,
                                                        framework::Callback<void(bool)> onComplete) {
    if (IsDisposed()) {
        if (onComplete) onComplete(false);
        return nullptr;
    }
    const glm::vec3 start = character->Position();
    const float duration = velocity > 0 ? glm::distance(start, targetPosition) / velocity : 0;
    return _activities.Start(
        {character, start, targetPosition, duration, height, std::move(onComplete), 0, duration * Gravity});
}

void TrajectoryJumpSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](TrajectoryJump& jump) {
        const float share = jump.duration > 0 ? jump.time / jump.duration : 2;
        if (share > 1) {
            if (jump.onComplete) jump.onComplete(true);
            return false;
        }
        jump.velocityY += Gravity * deltaTime;
        jump.time += deltaTime;
        const float arc = std::sin(share * glm::pi<float>()) * jump.height - jump.velocityY;
        jump.character->SetPosition(glm::mix(jump.startPoint, jump.targetPosition, share) +
                                    glm::vec3(0, std::clamp(arc, 0.0f, jump.height), 0));
        return true;
    });
}

}  // namespace game
