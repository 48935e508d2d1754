#pragma once
#include <glm/glm.hpp>
#include <memory>

#include "engine/core/Describe.h"

namespace engine {

class Texture;

// The pictures that particles and trails are drawn with. All are white; the particle brings its colour.
enum class ParticleShape { Glow, Dot, Ring, Spark, Smoke, Star, Plus, Slash, Square };
DESCRIBE_ENUM(ParticleShape, Glow, Dot, Ring, Spark, Smoke, Star, Plus, Slash, Square)

// One texture with all of them, computed on first use.
const std::shared_ptr<Texture>& ParticleTexture();
// Where a shape lies in it: left, top, right, bottom.
glm::vec4 ParticleArea(ParticleShape shape);

}  // namespace engine
