#include "engine/RegisterComponents.h"

namespace engine {

void RegisterComponents() {
    RegisterColliders();
    RegisterAnimators();
    RegisterVisuals();
    RegisterWidgets();
}

}  // namespace engine
