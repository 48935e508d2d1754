#pragma once

namespace engine {

// Makes the colliders and the character controller known to templates.
void AddColliderTypes();

}  // namespace engine
