#pragma once
#include <vector>

#include "configuration/view/Asset.h"
#include "engine/render/Material.h"

namespace engine {
class InstanceQueue;
class Mesh;
}  // namespace engine

namespace game {

// A look that is drawn at many places without scene objects. Fill Places in each frame, then Draw. In a pause
// they stay in the picture.
class InstancedLook {
public:
    // A look that is missing isn't drawn.
    InstancedLook(const configuration::LookAsset& look, const engine::Material& material, int layer);

    std::vector<glm::mat4> Places;
    // Shows them, without shadows, until the next call, and forgets them.
    void Draw();

private:
    std::shared_ptr<engine::InstanceQueue> _queue;
    std::shared_ptr<const engine::Mesh> _mesh;
    engine::Material _material;
    int _layer;
};

}  // namespace game
