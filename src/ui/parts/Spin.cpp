/*
 * Turns its object about the z axis by real time: at 90 degrees a second, 0.1 seconds add 9
 * degrees.
 */
#include "ui/parts/Spin.h"

#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"

namespace game {

void Spin::OnUpdate(float) {
    const float angle = glm::radians(-Speed * engine::Frame::Current().RealDeltaTime());
    Owner().SetLocalRotation(Owner().LocalRotation() * glm::angleAxis(angle, glm::vec3(0, 0, 1)));
}

}  // namespace game
