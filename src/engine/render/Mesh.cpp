/*
 * Takes over the vertices and finds the number of parts and the farthest vertex in one pass.
 */
#include "engine/render/Mesh.h"

#include <algorithm>

namespace engine {

Mesh::Mesh(std::vector<MeshVertex> vertices) : _vertices(std::move(vertices)) {
    for (const MeshVertex& vertex : _vertices) {
        _parts = std::max(_parts, vertex.part + 1);
        _radius = std::max(_radius, glm::length(vertex.position));
    }
}

}  // namespace engine
