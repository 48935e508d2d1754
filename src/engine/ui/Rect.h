/*
 * Does the arithmetic of upright rectangles by value.
 */
#pragma once
#include <algorithm>
#include <glm/glm.hpp>

namespace engine {

// An upright rectangle; y points up.
struct Rect {
    glm::vec2 min{0}, max{0};

    glm::vec2 Size() const { return max - min; }
    glm::vec2 Centre() const { return (min + max) * 0.5f; }
    bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
    bool Contains(glm::vec2 point) const {
        // The upper edges are excluded, so of two rectangles side by side just one contains a
        // point on the shared edge.
        return point.x >= min.x && point.x < max.x && point.y >= min.y && point.y < max.y;
    }
    Rect Intersection(const Rect& other) const {
        // Rectangles that lie apart give a max below min, which IsEmpty reports.
        return {glm::max(min, other.min), glm::min(max, other.max)};
    }
    Rect Grown(float by) const { return {min - by, max + by}; }
};

}  // namespace engine
