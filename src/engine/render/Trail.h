#pragma once
#include <array>
#include <cstdint>
#include <glm/glm.hpp>

#include "engine/render/TrailStyle.h"

namespace engine {

class SceneBatch;

// Where something has been lately. Remembers only the bends of its way: what flies straight costs one quad.
class Trail {
public:
    struct Point {
        glm::vec3 position;
        float age;
    };

    // Once per frame, before the move: what is older than `time` is forgotten.
    void Age(float seconds, float time);
    void MoveTo(const glm::vec3& position);
    void Clear() { _count = 0; }
    bool IsEmpty() const { return _count == 0; }

    // Of the sphere around `centre` that holds the trail.
    float Reach(const glm::vec3& centre) const;
    void Draw(const TrailStyle& style, SceneBatch& batch) const;

private:
    std::size_t _count = 0;
    std::array<Point, 12> _points;  // oldest first; of a longer way the oldest bends are lost
};

}  // namespace engine
