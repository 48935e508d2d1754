#pragma once
#include <memory>
#include <vector>

#include "engine/render/Material.h"
#include "engine/render/Visual.h"

namespace engine {

class Mesh;

// Shows a mesh at its object's place.
class MeshRenderer : public Visual {
public:
    std::shared_ptr<const engine::Mesh> Mesh;
    Material Surface;  // this object's own: change it freely
    bool ThrowsShadow = true;

protected:
    Sphere Bounds() const override;
    bool IsTransparent() const override;
    bool IsGround() const override { return !ThrowsShadow; }
    void Draw(SceneBatch& batch) const override;

    // The objects that move the mesh's parts; empty: the owner moves all of it.
    std::vector<Handle<SceneObject>> _parts;
    mutable std::vector<glm::mat4> _places;  // of the parts, as last drawn
    float _reach = 0;                        // with parts: how far from the owner they go, metres
};

}  // namespace engine
