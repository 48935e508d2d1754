#include "enemies/figure/FixedAnglePart.h"

#include "engine/scene/Frame.h"

namespace game {

void FixedAnglePart::OnEnabled() {
    _afterAnimation = engine::Frame::Current().LateUpdate.Connect([this] {
        engine::SceneObject& part = Part ? *Part : Owner();
        part.SetRotation(glm::angleAxis(glm::radians(Angle), glm::vec3(0, 1, 0)));
    });
}

}  // namespace game
