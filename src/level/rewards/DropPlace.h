#pragma once
#include <glm/vec3.hpp>

namespace engine {
class IRandom;
}

namespace game {

// A random place on the ground within `radius` metres that nothing solid hides from `center`, at the same
// height. After many failures any.
glm::vec3 FindDropPlace(const glm::vec3& center, float radius, engine::IRandom& random);

}  // namespace game
