#pragma once
#include <glm/glm.hpp>

#include "engine/physics/Bounds.h"

namespace engine {

// Every collision shape is one thing: an upright inner box, turned about y, with its surface moved outwards
// by a radius. A box has no radius, a sphere no inner box, a capsule only the height of one. So one formula
// answers a question for all of them, and casting a sphere is casting a ray at a thicker shape.
struct Shape {
    glm::vec3 centre{0};
    glm::vec3 extents{0};        // half sizes of the inner box
    float cosine = 1, sine = 0;  // its own x axis in the world is (cosine, 0, sine)
    float radius = 0;

    // `axes` are the directions of the box, their lengths its scale. The world is flat: a tilted box counts
    // as turned to the nearest right angle.
    static Shape Box(const glm::vec3& centre, const glm::vec3& halfExtents, const glm::mat3& axes);
    static Shape Sphere(const glm::vec3& centre, float radius);
    // The height includes both caps.
    static Shape Capsule(const glm::vec3& centre, float radius, float height);

    bool operator==(const Shape&) const = default;
    bool IsRound() const { return extents.x == 0 && extents.z == 0; }
    float Bottom() const { return centre.y - extents.y - radius; }
    float Top() const { return centre.y + extents.y + radius; }
    engine::Bounds Bounds() const;

    glm::vec3 ToLocal(const glm::vec3& v) const {
        return {v.x * cosine + v.z * sine, v.y, v.z * cosine - v.x * sine};
    }
    glm::vec3 ToWorld(const glm::vec3& v) const {
        return {v.x * cosine - v.z * sine, v.y, v.z * cosine + v.x * sine};
    }
};

// Touching is not overlapping. At least one of two shapes must be round or both must have no radius.
bool Overlaps(const Shape& a, const Shape& b);

// Distance at which a ray with a unit direction enters the shape; negative when it misses, leaves, or starts
// inside.
float EntryDistance(const Shape& shape, const glm::vec3& origin, const glm::vec3& direction);

// Distance of a point from the surface, negative inside, and the direction away from the shape there
// (zero at the very middle of a round one).
float Separation(const Shape& shape, const glm::vec3& point, glm::vec3& away);

}  // namespace engine
