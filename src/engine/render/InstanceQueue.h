#pragma once
#include <glm/glm.hpp>
#include <memory>
#include <span>
#include <vector>

#include "engine/render/Material.h"

namespace engine {

class Mesh;

// Many copies of a mesh without scene objects of their own: projectiles, marks on the ground, bolts.
//
//     _shots = engine::Stage::Get().AddInstances();  // drawn as long as somebody keeps it
//     _shots->Clear();                               // in each frame in which something moves
//     _shots->Draw(mesh, material, places, layer, throwsShadow);
//
// Whoever fills it clears it: what stands still behind a dialog stays in the picture. Each camera has one,
// too, that is drawn after everything transparent.
class InstanceQueue {
public:
    // One copy for each matrix; the matrices are copied.
    void Draw(std::shared_ptr<const Mesh> mesh, const Material& material, std::span<const glm::mat4> places,
              int layer, bool throwsShadow);
    void Clear();

private:
    friend class Stage;
    struct Entry {
        std::shared_ptr<const Mesh> mesh;
        Material material;
        std::uint32_t first, count;
        int layer;
        bool throwsShadow;
    };

    std::vector<Entry> _entries;
    std::vector<glm::mat4> _places;
};

}  // namespace engine
