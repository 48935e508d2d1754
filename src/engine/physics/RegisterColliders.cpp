#include "engine/RegisterComponents.h"
#include "engine/core/Describe.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CharacterController.h"
#include "engine/physics/SphereCollider.h"
#include "engine/scene/ComponentTypes.h"

namespace engine {

DESCRIBE(BoxCollider, IsTrigger, Centre, Size, AxisAligned)
DESCRIBE(SphereCollider, IsTrigger, Centre, Radius)
DESCRIBE(CapsuleCollider, IsTrigger, Centre, Radius, Height)
DESCRIBE(CharacterController, Centre, Radius, Height)

void RegisterColliders() {
    ComponentTypes::Add<BoxCollider>("BoxCollider");
    ComponentTypes::Add<SphereCollider>("SphereCollider");
    ComponentTypes::Add<CapsuleCollider>("CapsuleCollider");
    ComponentTypes::Add<CharacterController>("CharacterController");
}

}  // namespace engine
