#pragma once
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

// Turns what looks forward (along z) to look along `direction`, its head up. No turn for a zero direction.
inline glm::quat LookRotation(const glm::vec3& direction) {
    if (glm::dot(direction, direction) == 0) return {1, 0, 0, 0};
    const glm::vec3 forward = glm::normalize(direction);
    // Straight up or down leaves no side to lean on.
    const glm::vec3 up = std::abs(forward.y) > 0.9999f ? glm::vec3(0, 0, -forward.y) : glm::vec3(0, 1, 0);
    const glm::vec3 right = glm::normalize(glm::cross(up, forward));
    return glm::quat_cast(glm::mat3(right, glm::cross(forward, right), forward));
}

}  // namespace engine
