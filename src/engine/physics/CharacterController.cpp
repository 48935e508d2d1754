#include "engine/physics/CharacterController.h"

#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void CharacterController::Move(const glm::vec3& way) {
    if (!IsPlaced()) return;
    Sync();  // its object may have been moved directly
    Owner().SetPosition(Owner().Position() + Physics::Get().MoveCharacter(Body(), way));
}

}  // namespace engine
