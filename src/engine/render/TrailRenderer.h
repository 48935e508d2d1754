#pragma once
#include "engine/render/Trail.h"
#include "engine/render/Visual.h"

namespace engine {

// Draws a fading band where its object has been. For hundreds of shots there is TrailSet.
class TrailRenderer : public Visual, public TrailStyle {
public:
    bool Emitting = true;

    // Forgets where the object has been.
    void Clear() { _trail.Clear(); }

protected:
    void OnDisabled() override;
    void OnUpdate(float deltaTime) override;
    Sphere Bounds() const override;
    void Draw(SceneBatch& batch) const override { _trail.Draw(*this, batch); }

private:
    Trail _trail;
};

}  // namespace engine
