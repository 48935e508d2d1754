#pragma once
#include "engine/physics/Collider.h"

namespace engine {

// Turned and scaled with its object, but always upright.
class BoxCollider : public Collider {
public:
    glm::vec3 Centre{0}, Size{1};  // in the object's own space
    bool AxisAligned = false;      // its sides face along the world's axes, however the object is turned

    BoxCollider() = default;
    BoxCollider(const glm::vec3& centre, const glm::vec3& size, bool isTrigger = false);

protected:
    Shape WorldShape() const override;
};

}  // namespace engine
