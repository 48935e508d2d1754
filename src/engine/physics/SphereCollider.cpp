#include "engine/physics/SphereCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

SphereCollider::SphereCollider(const glm::vec3& centre, float radius, bool isTrigger)
    : Centre(centre), Radius(radius) {
    IsTrigger = isTrigger;
}

Shape SphereCollider::WorldShape() const {
    const glm::mat4& toWorld = Owner().LocalToWorld();
    float scale = std::max({glm::length(toWorld[0]), glm::length(toWorld[1]), glm::length(toWorld[2])});
    return Shape::Sphere(toWorld * glm::vec4(Centre, 1), Radius * scale);
}

}  // namespace engine
