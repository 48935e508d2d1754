/*
 * Tries up to 15 random points in a disc and returns the first one that a ray from the centre
 * reaches unhindered.
 */
#include "level/rewards/DropPlace.h"

#include "configuration/constants/Layers.h"
#include "engine/core/IRandom.h"
#include "engine/core/Log.h"
#include "engine/physics/Physics.h"

namespace game {

glm::vec3 FindDropPlace(const glm::vec3& center, float radius, engine::IRandom& random) {
    constexpr int MostTries = 15;
    const glm::vec3 eye(center.x, 0.5f, center.z);  // above the lower edge of the walls
    glm::vec3 way{0};
    for (int i = 0; i < MostTries; ++i) {
        const glm::vec2 offset = random.InUnitDisc() * radius;
        way = {offset.x, 0, offset.y};
        engine::RaycastHit hit;
        if (!engine::Physics::Get().Raycast(
                {eye, way, glm::length(way), configuration::Constants::Layers::MaskObstacleSolid}, hit)) {
            return center + way;
        }
    }
    engine::Log::Info("Failed find good reward drop position");
    // Here way still holds the last point tried, which is behind something solid; the caller gets
    // a place in any case.
    return center + way;
}

}  // namespace game
