#pragma once
#include <cstdint>

#include "engine/core/Describe.h"
#include "engine/core/Vectors.h"

namespace engine {

enum class Blending : std::uint8_t {
    Opaque,
    Ground,  // transparent and flat on the ground: drawn below everything else that is transparent
    Transparent,
    Additive,
};
DESCRIBE_ENUM(Blending, Opaque, Ground, Transparent, Additive)

// How a mesh takes the light. A plain value: a copy is a material of its own.
struct Material {
    glm::vec4 Colour{1};     // multiplies the colours of the mesh; alpha counts unless opaque
    glm::vec4 RimColour{0};  // a glow on the edges seen from the camera; alpha is its strength
    float Glow = 0;          // 0 lit by the scene … 1 shining by itself
    Blending Blend = Blending::Opaque;
};
DESCRIBE(Material, Colour, RimColour, Glow, Blend)

}  // namespace engine
