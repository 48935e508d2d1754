#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Always upright, whatever the rotation of its object.
class CapsuleCollider : public Collider {
public:
    glm::vec3 Centre{0};
    float Radius = 0.5f;
    float Height = 2;  // caps included

    CapsuleCollider() = default;
    CapsuleCollider(const glm::vec3& centre, float radius, float height, bool isTrigger = false);

protected:
    Shape WorldShape() const override;
};

}  // namespace engine
