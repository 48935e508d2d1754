#pragma once
#include <glm/glm.hpp>

namespace game {

constexpr float StepDown = -0.01f;          // keeps who walks on the ground
constexpr glm::vec3 EyeHeight{0, 0.5f, 0};  // where rays start

inline glm::vec3 OnGround(const glm::vec2& direction, float height = 0) {
    return {direction.x, height, direction.y};
}

}  // namespace game
