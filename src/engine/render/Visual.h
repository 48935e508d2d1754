#pragma once
#include <glm/glm.hpp>

#include "engine/scene/Component.h"

namespace engine {

class SceneBatch;
struct View;

// A component that can be seen. Drawn by every camera that shows its object's layer.
class Visual : public Component {
public:
    // Of what is transparent, the higher number is drawn later; of equal ones the nearer.
    int SortingOrder = 0;

protected:
    friend class Stage;
    struct Sphere {
        glm::vec3 centre;
        float radius;
    };
    // In the world, around everything it draws.
    virtual Sphere Bounds() const = 0;
    virtual bool IsTransparent() const { return true; }
    // Lies below everything else.
    virtual bool IsGround() const { return false; }
    virtual void Draw(SceneBatch& batch) const = 0;

    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
