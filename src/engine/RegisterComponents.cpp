#include "engine/RegisterComponents.h"

#include "engine/animation/Animator.h"
#include "engine/physics/ColliderTypes.h"
#include "engine/render/RenderComponents.h"
#include "engine/ui/UiComponents.h"

namespace engine {

void RegisterComponents() {
    AddColliderTypes();
    AddAnimationTypes();
    RegisterVisuals();
    RegisterWidgets();
}

}  // namespace engine
