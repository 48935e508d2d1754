/*
 * Gives a mesh a bounding sphere in the world and, when drawn, hands the batch one matrix for each
 * of its parts.
 */
#include "engine/render/MeshRenderer.h"

#include <algorithm>

#include "engine/render/Mesh.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/SceneObject.h"

namespace engine {

Visual::Sphere MeshRenderer::Bounds() const {
    const glm::vec3 scale = Owner().LossyScale();
    const float radius = _parts.empty() ? (Mesh ? Mesh->Radius() : 0) : _reach;
    // The largest scale covers all directions: radius 3 at scale (1, 2, 1) gives 6.
    return {Owner().Position(), radius * std::max({scale.x, scale.y, scale.z})};
}

bool MeshRenderer::IsTransparent() const { return Surface.Blend != Blending::Opaque; }

void MeshRenderer::Draw(SceneBatch& batch) const {
    if (!Mesh) return;
    // Parts of the mesh without an object in `_parts` move with the owner.
    _places.assign(std::size_t(Mesh->Parts()), Owner().LocalToWorld());
    for (std::size_t i = 0; i < std::min(_parts.size(), _places.size()); ++i) {
        // A part that is switched off shrinks to nothing.
        const SceneObject* part = _parts[i].Get();
        _places[i] = part && part->ActiveInHierarchy() ? part->LocalToWorld() : glm::mat4(0);
    }
    batch.Add(*Mesh, Surface, _places, SceneBatch::QueueFor(Surface), ThrowsShadow);
}

}  // namespace engine
