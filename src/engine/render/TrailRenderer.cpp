/*
 * Records its object's place in a trail, ageing it before each move, and forgets it when disabled,
 * so no band spans the time away.
 */
#include "engine/render/TrailRenderer.h"

#include "engine/scene/SceneObject.h"

namespace engine {

void TrailRenderer::OnDisabled() {
    Visual::OnDisabled();
    Clear();
}

void TrailRenderer::OnUpdate(float deltaTime) {
    _trail.Age(deltaTime, Time);
    if (Emitting) _trail.MoveTo(Owner().Position());
}

Visual::Sphere TrailRenderer::Bounds() const {
    const glm::vec3 head = Owner().Position();
    return {head, _trail.Reach(head) + Width};
}

}  // namespace engine
