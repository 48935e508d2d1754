#pragma once
#include "engine/physics/CapsuleCollider.h"

namespace engine {

// An upright capsule that walks: the body of the hero, an enemy or a pet. Queries, triggers and other
// characters see it as a collider.
class CharacterController : public CapsuleCollider {
public:
    using CapsuleCollider::CapsuleCollider;

    // Moves its object by `way` in the world, as far as the colliders of the layers that hold it up let it,
    // sliding along them. Does nothing while disabled. To put a character somewhere, set its object's
    // position.
    void Move(const glm::vec3& way);

protected:
    ColliderKind Kind() const override { return ColliderKind::Character; }
};

}  // namespace engine
