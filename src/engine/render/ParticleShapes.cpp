#include "engine/render/ParticleShapes.h"

#include <cmath>

#include "engine/render/Texture.h"

namespace engine {
namespace {

constexpr int Columns = 4, CellSize = 128;
constexpr float Margin = 0.05f;  // of a cell, so that neighbours don't shine in

float Edge(float distance, float softness = 0.03f) {
    return glm::clamp(0.5f - distance / softness, 0.0f, 1.0f);
}

// How opaque a shape is at a point between -1 and 1.
float Cover(ParticleShape shape, glm::vec2 p) {
    const float r = glm::length(p);
    switch (shape) {
        case ParticleShape::Glow: return std::pow(std::max(0.0f, 1 - r), 2.2f);
        case ParticleShape::Dot: return Edge(r - 0.9f, 0.06f);
        case ParticleShape::Ring: {
            const float band = std::abs(r - 0.78f) / 0.2f;
            return std::pow(std::max(0.0f, 1 - band), r < 0.78f ? 1.0f : 0.5f);
        }
        case ParticleShape::Spark: {
            const float width = 0.32f * (1 - std::abs(p.y));
            return width > 0 ? std::pow(std::max(0.0f, 1 - std::abs(p.x) / width), 0.8f) : 0;
        }
        case ParticleShape::Smoke: {
            // A few overlapping discs, lumpy like a low-poly cloud.
            float nearest = r - 0.55f;
            for (int i = 0; i < 5; ++i) {
                const float angle = float(i) * 1.2566f + 0.3f;
                const glm::vec2 centre = glm::vec2(std::cos(angle), std::sin(angle)) * 0.48f;
                nearest = std::min(nearest, glm::length(p - centre) - (0.34f + 0.05f * float(i % 3)));
            }
            return Edge(nearest, 0.08f);
        }
        case ParticleShape::Star: {
            // Four points with hollow sides.
            const glm::vec2 q = glm::abs(p);
            return Edge(std::sqrt(q.x) + std::sqrt(q.y) - 0.97f, 0.08f);
        }
        case ParticleShape::Plus: {
            const glm::vec2 q = glm::abs(p);
            return Edge(std::min(std::max(q.x - 0.28f, q.y - 0.85f), std::max(q.x - 0.85f, q.y - 0.28f)),
                        0.06f);
        }
        case ParticleShape::Slash: {
            const float inner = glm::length(p - glm::vec2(0, -0.35f)) - 0.92f;
            return Edge(r - 0.93f, 0.05f) * glm::clamp(inner / 0.25f, 0.0f, 1.0f);
        }
        case ParticleShape::Square: return Edge(std::max(std::abs(p.x), std::abs(p.y)) - 0.85f, 0.06f);
    }
    return 0;
}

std::shared_ptr<Texture> MakeTexture() {
    Image image{Columns * CellSize, Columns * CellSize, {}};
    image.pixels.assign(std::size_t(image.width) * image.height * 4, 255);
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            const int cell = y / CellSize * Columns + x / CellSize;
            const glm::vec2 inCell((float(x % CellSize) + 0.5f) / CellSize,
                                   (float(y % CellSize) + 0.5f) / CellSize);
            const glm::vec2 p = (inCell * 2.0f - 1.0f) / (1 - 2 * Margin);
            const float cover = cell <= int(ParticleShape::Square) ? Cover(ParticleShape(cell), p) : 0;
            image.pixels[(std::size_t(y) * image.width + x) * 4 + 3] = std::uint8_t(cover * 255 + 0.5f);
        }
    }
    return std::make_shared<Texture>(std::move(image));
}

}  // namespace

const std::shared_ptr<Texture>& ParticleTexture() {
    static const std::shared_ptr<Texture> texture = MakeTexture();
    return texture;
}

glm::vec4 ParticleArea(ParticleShape shape) {
    const int cell = int(shape);
    const glm::vec2 corner(cell % Columns, cell / Columns);
    return glm::vec4(corner + Margin, corner + 1.0f - Margin) / float(Columns);
}

}  // namespace engine
