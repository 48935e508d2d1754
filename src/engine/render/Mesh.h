#pragma once
#include <cstdint>
#include <glm/glm.hpp>
#include <memory>
#include <vector>

namespace engine {

struct MeshVertex {
    glm::vec3 position;
    std::uint32_t colour;  // RGBA bytes in memory order
    glm::vec3 normal;
    std::uint8_t part;  // which of the figure's moving parts it belongs to
    std::uint8_t glow;  // 0 lit by the scene … 255 shining by itself
    std::uint16_t unused;
};
static_assert(sizeof(MeshVertex) == 32);  // the GPU reads it as it stands

// A shape of flat, coloured triangles, three vertices each. Never changes once it is made, so that any
// number of objects can share it and the renderer can make its copy again.
class Mesh : public std::enable_shared_from_this<Mesh> {
public:
    explicit Mesh(std::vector<MeshVertex> vertices);

    const std::vector<MeshVertex>& Vertices() const { return _vertices; }
    int Parts() const { return _parts; }
    // Distance of the farthest vertex from the origin of its part.
    float Radius() const { return _radius; }

private:
    std::vector<MeshVertex> _vertices;
    int _parts = 1;
    float _radius = 0;
};

}  // namespace engine
