#pragma once
#include <glm/glm.hpp>

namespace game {

// Whether no wall stands between two points. One that touches `to` doesn't count.
bool IsInSight(const glm::vec3& from, const glm::vec3& to);

}  // namespace game
