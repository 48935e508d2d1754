#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/render/Material.h"

namespace engine {
class Mesh;
}

namespace game {

// A look that is drawn at many places without scene objects. Fill Places in each frame, then Draw.
class InstancedLook {
public:
    // A look that is missing isn't drawn.
    InstancedLook(const configuration::LookAsset& look, const engine::Material& material, int layer);

    std::vector<glm::mat4> Places;
    // Draws them in this frame, without shadows, and forgets them.
    void Draw();

private:
    std::shared_ptr<const engine::Mesh> _mesh;
    engine::Material _material;
    int _layer;
};

}  // namespace game
