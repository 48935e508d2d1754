#include "engine/physics/BoxCollider.h"

#include "engine/scene/SceneObject.h"

namespace engine {

BoxCollider::BoxCollider(const glm::vec3& centre, const glm::vec3& size, bool isTrigger)
    : Centre(centre), Size(size) {
    IsTrigger = isTrigger;
}

Shape BoxCollider::WorldShape() const {
    const glm::mat4& toWorld = Owner().LocalToWorld();
    return Shape::Box(toWorld * glm::vec4(Centre, 1), Size * 0.5f, glm::mat3(toWorld));
}

}  // namespace engine
