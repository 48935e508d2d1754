#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <limits>

namespace engine {

class Collider;

constexpr std::uint32_t AllLayers = ~0u;

// A question to the physics world. The direction needs no unit length; the length is in metres.
struct Ray {
    glm::vec3 origin{0}, direction{0, 0, 1};
    float length = std::numeric_limits<float>::infinity();
    std::uint32_t mask = AllLayers;
};

struct RaycastHit {
    glm::vec3 point{0}, normal{0};
    float distance = 0;
    Collider* collider = nullptr;  // null when nothing was hit; don't keep it beyond the frame
};

}  // namespace engine
