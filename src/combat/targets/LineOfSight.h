#pragma once
#include "engine/physics/RaycastHit.h"

namespace game {

// Whether no wall stands between two points. One that touches `to` doesn't count.
bool IsInSight(const glm::vec3& from, const glm::vec3& to);
// Rays don't see those in whom they begin: whether somebody stands there, as if a ray had hit him.
bool FindAtStart(const glm::vec3& start, std::uint32_t mask, engine::RaycastHit& hit);

}  // namespace game
