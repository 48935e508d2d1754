#pragma once
#include <span>

#include "engine/physics/Shape.h"

namespace engine {

struct Obstacle {
    Shape shape;
    // A character gets out of what stands still. Two characters that overlap only don't get any closer.
    bool isCharacter = false;
};

// The way that an upright capsule really goes among the obstacles when it wants to go `way`. It is stopped by
// their outlines seen from above, slides along them, however fast it is, and walks over whatever is lower
// than a step. Downwards it comes to rest on what is below.
glm::vec3 Slide(const Shape& character, const glm::vec3& way, std::span<const Obstacle> obstacles);

// How far from its start a character may get, beyond the length of its way.
float SlideMargin(const Shape& character);

}  // namespace engine
