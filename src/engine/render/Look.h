#pragma once
#include <glm/glm.hpp>
#include <glm/gtc/quaternion.hpp>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/ChildObject.h"

namespace engine {

class Mesh;
class Resources;

// The shape of a figure or thing, read from a file: a mesh with named parts that can be moved.
// `content/looks/README.md` shows the format.
class Look {
public:
    using Part = ChildObject;  // below the object that wears the look

    // `path` is "looks/…" without the ending. Throws GameError with the place of the fault.
    static std::shared_ptr<const Look> Load(Resources& resources, const std::string& path);
    // Shown where a look is missing or broken.
    static std::shared_ptr<const Look> Missing();

    // The mesh's part 0 is the object that wears the look, part n is Parts()[n - 1].
    const std::shared_ptr<const Mesh>& Shape() const { return _shape; }
    // Soft patches on the ground around it, such as its shadow; null when it has none. Same parts.
    const std::shared_ptr<const Mesh>& Patches() const { return _patches; }
    // Nothing but patches: Shape() has them, and needs a transparent material.
    bool IsFlat() const { return _flat; }
    const std::vector<Part>& Parts() const { return _parts; }
    // Distance of the farthest point from the origin, with the parts as the file places them.
    float Reach() const { return _reach; }

private:
    friend class LookReader;

    std::shared_ptr<const Mesh> _shape, _patches;
    std::vector<Part> _parts;
    bool _flat = false;
    float _reach = 0.5f;
};

}  // namespace engine
