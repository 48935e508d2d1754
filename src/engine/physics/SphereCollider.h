#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Scaled by the largest scale of its object.
class SphereCollider : public Collider {
public:
    glm::vec3 Centre{0};
    float Radius = 0.5f;

    SphereCollider() = default;
    SphereCollider(const glm::vec3& centre, float radius, bool isTrigger = false);

protected:
    Shape WorldShape() const override;
};

}  // namespace engine
