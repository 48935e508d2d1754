/*
 * Asks the physics engine whether solid obstacles block a line, and whether a collider already
 * covers a ray's starting point.
 */
#include "combat/targets/LineOfSight.h"

#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"

namespace game {

bool IsInSight(const glm::vec3& from, const glm::vec3& to) {
    constexpr float AtTarget = 0.1f;  // metres
    // Points 5 metres apart are checked along 4.9; those within 0.1 see each other without a ray.
    const float length = glm::distance(from, to) - AtTarget;
    engine::RaycastHit hit;
    return length <= 0 ||
           !engine::Physics::Get().Raycast(
               {from, to - from, length, configuration::Constants::Layers::MaskObstacleSolid}, hit);
}

bool FindAtStart(const glm::vec3& start, std::uint32_t mask, engine::RaycastHit& hit) {
    constexpr float Tip = 0.01f;  // metres
    // Filled in even if nobody is found, so only the return value tells.
    hit.point = start;
    return engine::Physics::Get().OverlapSphere(start, Tip, mask, {&hit.collider, 1}) > 0;
}

}  // namespace game
