/*
 * Gathers the matrices of all draws in one array, where each entry marks its own stretch.
 */
#include "engine/render/InstanceQueue.h"

#include "engine/render/Mesh.h"

namespace engine {

void InstanceQueue::Draw(std::shared_ptr<const Mesh> mesh, const Material& material,
                         std::span<const glm::mat4> places, int layer, bool throwsShadow) {
    if (!mesh || places.empty()) return;
    // The start is noted before the matrices are added: after three earlier ones, two more give
    // first 3, count 2.
    _entries.push_back({std::move(mesh), material, std::uint32_t(_places.size()),
                        std::uint32_t(places.size()), layer, throwsShadow});
    _places.insert(_places.end(), places.begin(), places.end());
}

void InstanceQueue::Clear() {
    _entries.clear();
    _places.clear();
}

}  // namespace engine
