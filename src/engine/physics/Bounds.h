#pragma once
#include <glm/glm.hpp>

namespace engine {

// An axis-aligned box between two corners.
struct Bounds {
    glm::vec3 min{0}, max{0};

    glm::vec3 Centre() const { return (min + max) * 0.5f; }
    glm::vec3 Size() const { return max - min; }
};

}  // namespace engine
