#pragma once
#include "engine/render/Visual.h"

namespace engine {

// A soft dark patch on the ground below its object, whatever the object's height.
class ShadowBlob : public Visual {
public:
    glm::vec2 Size{1};  // metres along x and z
    float Strength = 0.45f;

protected:
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override;
};

}  // namespace engine
