#pragma once
#include <vector>

#include "engine/render/Visual.h"

namespace engine {

// Draws a fading band where its object has been.
class TrailRenderer : public Visual {
public:
    bool Emitting = true;
    float Time = 0.35f;   // seconds until a point of the band has gone
    float Width = 0.25f;  // metres, at the object; 0 at the other end
    glm::vec4 Colour{1};  // at the object
    glm::vec4 EndColour{1, 1, 1, 0};
    bool Additive = true;

    // Forgets where the object has been.
    void Clear() { _points.clear(); }

protected:
    void OnDisabled() override;
    void OnUpdate(float deltaTime) override;
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override;

private:
    struct Point {
        glm::vec3 position;
        float age;
    };
    std::vector<Point> _points;  // oldest first
};

}  // namespace engine
