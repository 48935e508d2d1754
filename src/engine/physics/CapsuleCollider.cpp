/*
 * Turns a capsule given in its object's space into an upright one in the world.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

CapsuleCollider::CapsuleCollider(const glm::vec3& centre, float radius, float height, bool isTrigger)
    : Centre(centre), Radius(radius), Height(height) {
    IsTrigger = isTrigger;
}

Shape CapsuleCollider::WorldShape() const {
    const glm::mat4& toWorld = Owner().LocalToWorld();
    // A capsule stays round, so the larger sideways scale counts: 1 and 3 make a radius of 0.5
    // into 1.5.
    float across = std::max(glm::length(toWorld[0]), glm::length(toWorld[2]));
    return Shape::Capsule(toWorld * glm::vec4(Centre, 1), Radius * across, Height * glm::length(toWorld[1]));
}

}  // namespace engine
