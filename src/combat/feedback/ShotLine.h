#pragma once
#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace game {

constexpr float EndlessLine = 50;  // metres: farther than any wall

// Follows the way a shot would take from somebody, as far as its bounces go. each(from, hit) is told of every
// straight piece; where nothing stops it, it ends after `reach` metres, without a collider.
template <class F>
void FollowShotLine(const engine::SceneObject& pivot, std::int32_t bounces, float reach, std::uint32_t mask,
                    F&& each) {
    engine::Ray ray{pivot.Position() + glm::vec3(0, 0.5f, 0), pivot.Forward(), reach, mask};
    for (std::int32_t piece = 0; piece <= bounces; ++piece) {
        engine::RaycastHit hit;
        if (!engine::Physics::Get().Raycast(ray, hit)) {
            hit.distance = reach;
            hit.point = ray.origin + ray.direction * reach;
        }
        each(ray.origin, hit);
        if (!hit.collider) return;
        ray.origin = hit.point;
        ray.direction = glm::reflect(ray.direction, hit.normal);
    }
}

}  // namespace game
