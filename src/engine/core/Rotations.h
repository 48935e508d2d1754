#pragma once
#include <cmath>
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>

namespace engine {

// Where right, up and forward are for what looks along `direction`, its head up. Unturned for a zero
// direction.
inline glm::mat3 LookAxes(const glm::vec3& direction) {
    if (glm::dot(direction, direction) == 0) return glm::mat3(1);
    const glm::vec3 forward = glm::normalize(direction);
    // Straight up or down leaves no side to lean on.
    const glm::vec3 up = std::abs(forward.y) > 0.9999f ? glm::vec3(0, 0, -forward.y) : glm::vec3(0, 1, 0);
    const glm::vec3 right = glm::normalize(glm::cross(up, forward));
    return {right, glm::cross(forward, right), forward};
}

// Turns what looks forward (along z) to look along `direction`, its head up.
inline glm::quat LookRotation(const glm::vec3& direction) { return glm::quat_cast(LookAxes(direction)); }

}  // namespace engine
