#include "engine/physics/Shape.h"

#include <algorithm>
#include <cmath>

namespace engine {

namespace {

constexpr float Miss = -1;
constexpr float SmallestExtent = 1e-4f;  // a flat box is a thin one, and is never mistaken for a round shape

// Where a ray enters a ball, seen from its middle. The square root is taken of the room beside the ray, not
// of a difference of large squares, so it stays exact over long distances.
float EnterBall(const glm::vec3& origin, const glm::vec3& direction, float radius) {
    float nearest = -glm::dot(origin, direction);
    glm::vec3 beside = origin + direction * nearest;
    float room = radius * radius - glm::dot(beside, beside);
    return room <= 0 ? Miss : nearest - std::sqrt(room);
}

float EnterCapsule(glm::vec3 origin, const glm::vec3& direction, float halfLength, float radius) {
    float planar = direction.x * direction.x + direction.z * direction.z;
    float y = -direction.y;  // a vertical ray meets the cap that faces it
    if (planar > 1e-12f) {
        float nearest = -(origin.x * direction.x + origin.z * direction.z) / planar;
        float x = origin.x + direction.x * nearest, z = origin.z + direction.z * nearest;
        float room = radius * radius - x * x - z * z;
        if (room <= 0) return Miss;
        float distance = nearest - std::sqrt(room / planar);
        y = origin.y + direction.y * distance;
        if (std::abs(y) <= halfLength) return distance;
    }
    origin.y -= y > 0 ? halfLength : -halfLength;
    return EnterBall(origin, direction, radius);
}

// Where a ray enters and leaves a box around the origin; entry >= exit when it doesn't.
struct Passage {
    float entry = -INFINITY, exit = INFINITY;
};
Passage CrossBox(const glm::vec3& origin, const glm::vec3& direction, const glm::vec3& extents) {
    Passage passage;
    for (int axis = 0; axis < 3; ++axis) {
        if (std::abs(direction[axis]) < 1e-20f) {
            if (std::abs(origin[axis]) >= extents[axis]) return {0, 0};
            continue;
        }
        float inverse = 1 / direction[axis];
        float middle = -origin[axis] * inverse, half = extents[axis] * std::abs(inverse);
        passage.entry = std::max(passage.entry, middle - half);
        passage.exit = std::min(passage.exit, middle + half);
    }
    return passage;
}

// The box grown by the radius is entered first. Beside a face that is the surface; at an edge or a corner
// the rounded edges that meet there decide.
float EnterRoundedBox(const glm::vec3& origin, const glm::vec3& direction, const glm::vec3& extents,
                      float radius) {
    Passage grown = CrossBox(origin, direction, extents + radius);
    if (grown.entry >= grown.exit || grown.exit <= 0) return Miss;
    glm::vec3 point = origin + direction * std::max(grown.entry, 0.0f);
    glm::bvec3 outside = glm::greaterThan(glm::abs(point), extents);
    int sides = outside.x + outside.y + outside.z;
    if (sides < 2) return grown.entry;

    float nearest = Miss;
    for (int axis = 0; axis < 3; ++axis) {
        if (sides == 2 && outside[axis]) continue;
        glm::vec3 edge = glm::sign(point) * extents;
        edge[axis] = 0;
        glm::vec3 from = origin - edge, along = direction;
        std::swap(from.y, from[axis]);
        std::swap(along.y, along[axis]);
        float entry = EnterCapsule(from, along, extents[axis], radius);
        if (entry >= 0 && (nearest < 0 || entry < nearest)) nearest = entry;
    }
    return nearest;
}

bool BoxesOverlap(const Shape& a, const Shape& b) {
    glm::vec3 apart = b.centre - a.centre;
    if (std::abs(apart.y) >= a.extents.y + b.extents.y) return false;
    // Seen from above, four directions can separate them: the sides of both.
    float cosine = std::abs(a.cosine * b.cosine + a.sine * b.sine);
    float sine = std::abs(a.sine * b.cosine - a.cosine * b.sine);
    glm::vec3 fromA = glm::abs(a.ToLocal(apart)), fromB = glm::abs(b.ToLocal(apart));
    return fromA.x < a.extents.x + b.extents.x * cosine + b.extents.z * sine &&
           fromA.z < a.extents.z + b.extents.x * sine + b.extents.z * cosine &&
           fromB.x < b.extents.x + a.extents.x * cosine + a.extents.z * sine &&
           fromB.z < b.extents.z + a.extents.x * sine + a.extents.z * cosine;
}

}  // namespace

Shape Shape::Box(const glm::vec3& centre, const glm::vec3& halfExtents, const glm::mat3& axes) {
    glm::vec3 scale{glm::length(axes[0]), glm::length(axes[1]), glm::length(axes[2])};
    int up = 1;
    for (int i : {0, 2}) {
        if (std::abs(axes[i].y) * scale[up] > std::abs(axes[up].y) * scale[i]) up = i;
    }
    int side = (up + 2) % 3, other = (up + 1) % 3;
    Shape box;
    box.centre = centre;
    glm::vec3 half = glm::abs(halfExtents) * scale;
    box.extents = glm::max(glm::vec3{half[side], half[up], half[other]}, glm::vec3{SmallestExtent});
    float length = glm::length(glm::vec2{axes[side].x, axes[side].z});
    if (length > 0) {
        box.cosine = axes[side].x / length;
        box.sine = axes[side].z / length;
    }
    // Right angles are exact, so that walls in a row are flush.
    if (std::abs(box.sine) < 1e-6f) box.cosine = 1, box.sine = 0;
    if (std::abs(box.cosine) < 1e-6f) box.cosine = 0, box.sine = 1;
    return box;
}

Shape Shape::Sphere(const glm::vec3& centre, float radius) {
    Shape sphere;
    sphere.centre = centre;
    sphere.radius = std::abs(radius);
    return sphere;
}

Shape Shape::Capsule(const glm::vec3& centre, float radius, float height) {
    Shape capsule = Sphere(centre, radius);
    capsule.extents.y = std::max(std::abs(height) / 2 - capsule.radius, 0.0f);
    return capsule;
}

Bounds Shape::Bounds() const {
    float c = std::abs(cosine), s = std::abs(sine);
    glm::vec3 reach =
        glm::vec3{extents.x * c + extents.z * s, extents.y, extents.x * s + extents.z * c} + radius;
    return {centre - reach, centre + reach};
}

bool Overlaps(const Shape& a, const Shape& b) {
    if (!b.IsRound()) return a.IsRound() ? Overlaps(b, a) : BoxesOverlap(a, b);
    glm::vec3 extents = a.extents;
    extents.y += b.extents.y;
    glm::vec3 outside = glm::max(glm::abs(a.ToLocal(b.centre - a.centre)) - extents, glm::vec3{0});
    float reach = a.radius + b.radius;
    return glm::dot(outside, outside) < reach * reach;
}

float EntryDistance(const Shape& shape, const glm::vec3& origin, const glm::vec3& direction) {
    if (shape.IsRound()) return EnterCapsule(origin - shape.centre, direction, shape.extents.y, shape.radius);
    glm::vec3 from = shape.ToLocal(origin - shape.centre), along = shape.ToLocal(direction);
    if (shape.radius > 0) return EnterRoundedBox(from, along, shape.extents, shape.radius);
    Passage passage = CrossBox(from, along, shape.extents);
    return passage.entry < passage.exit ? passage.entry : Miss;
}

float Separation(const Shape& shape, const glm::vec3& point, glm::vec3& away) {
    glm::vec3 from = shape.ToLocal(point - shape.centre);
    glm::vec3 outside = from - glm::clamp(from, -shape.extents, shape.extents);
    float distance = glm::length(outside);
    if (distance > 0) {
        away = shape.ToWorld(outside / distance);
        return distance - shape.radius;
    }
    if (shape.IsRound()) {
        away = glm::vec3{0};
        return -shape.radius;
    }
    glm::vec3 depth = shape.extents - glm::abs(from);
    int face = depth.x <= depth.z ? 0 : 2;
    if (depth.y < depth[face]) face = 1;
    glm::vec3 normal{0};
    normal[face] = from[face] < 0 ? -1.0f : 1.0f;
    away = shape.ToWorld(normal);
    return -depth[face] - shape.radius;
}

}  // namespace engine
