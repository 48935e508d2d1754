/*
 * Turns a box given in its object's space into the shape it has in the world.
 */
#include "engine/physics/BoxCollider.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/SceneObject.h"

namespace engine {

BoxCollider::BoxCollider(const glm::vec3& centre, const glm::vec3& size, bool isTrigger)
    : Centre(centre), Size(size) {
    IsTrigger = isTrigger;
}

Shape BoxCollider::WorldShape() const {
    const glm::mat4& toWorld = Owner().LocalToWorld();
    // An aligned box takes over only the scale; its centre still turns with the object.
    const glm::mat3 axes(AxisAligned ? glm::scale(glm::mat4(1), Owner().LossyScale()) : toWorld);
    return Shape::Box(toWorld * glm::vec4(Centre, 1), Size * 0.5f, axes);
}

}  // namespace engine
