/*
 * Draws a sprite of the user interface in the world as up to nine quads, so that its frame keeps
 * its width while the middle stretches. SetSprite chooses the picture; ShownSize then settles its
 * metres for both Bounds and Draw, which ask for it only once they know that there is a sprite.
 */
#include "engine/render/SpriteRenderer.h"

#include <algorithm>

#include "engine/core/Colour.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiSystem.h"

namespace engine {

void SpriteRenderer::SetSprite(std::string_view name) { _sprite = UiSystem::Get().Sprites().Get(name); }

glm::vec2 SpriteRenderer::ShownSize() const {
    // A sprite 200 units wide is 2 metres wide if Size is zero. Reads _sprite unchecked, so
    // callers must check it first.
    return Size == glm::vec2(0) ? _sprite->size / UnitsPerMetre : Size;
}

Visual::Sphere SpriteRenderer::Bounds() const {
    if (!_sprite) return {Owner().Position(), 0};
    const glm::vec3 scale = Owner().LossyScale();
    // Half the diagonal reaches the corners however the picture is turned; it has no depth, so the
    // z scale doesn't matter.
    return {Owner().Position(), glm::length(ShownSize()) / 2 * std::max(scale.x, scale.y)};
}

void SpriteRenderer::Draw(SceneBatch& batch) const {
    if (!_sprite) return;
    const AtlasPlace& place = _sprite->Place(_sprite->pixelsPerUnit);
    if (!place.page) return;
    const glm::vec3 scale = Owner().LossyScale(), centre = Owner().Position();
    const glm::vec3 right =
        (FacesCamera ? batch.view.right : Owner().Rotation() * glm::vec3(1, 0, 0)) * scale.x;
    const glm::vec3 up = (FacesCamera ? batch.view.up : Owner().Rotation() * glm::vec3(0, 1, 0)) * scale.y;
    const std::uint32_t colour = PackColour(Colour);

    // Three columns and rows; without a frame only the middle ones have a size.
    const glm::vec2 size = ShownSize(), half = size / 2.0f;
    const glm::vec4 frame = _sprite->border / UnitsPerMetre;
    // Squeezes the frame if both sides together exceed the size: two borders of 0.3 in a width of
    // 0.3 give 0.5, so each takes 0.15 and the middle column vanishes. The lower limit avoids a
    // division by zero without a border.
    const glm::vec2 fit =
        glm::min(size / glm::max(glm::vec2(frame.x + frame.z, frame.y + frame.w), 1e-4f), 1.0f);
    const float x[] = {-half.x, -half.x + frame.x * fit.x, half.x - frame.z * fit.x, half.x};
    const float y[] = {half.y, half.y - frame.y * fit.y, -half.y + frame.w * fit.y, -half.y};
    const glm::vec2 full = _sprite->size + glm::vec2(_sprite->overhang.x + _sprite->overhang.z,
                                                     _sprite->overhang.y + _sprite->overhang.w);
    // The place in the atlas also holds the overhang around the sprite, so it counts in the scale
    // here and is stepped over in u and v below.
    const glm::vec2 uvPerUnit = place.uv.Size() / full;
    const glm::vec4& out = _sprite->overhang;
    const glm::vec4& border = _sprite->border;
    const float u[] = {
        place.uv.min.x + out.x * uvPerUnit.x, place.uv.min.x + (out.x + border.x) * uvPerUnit.x,
        place.uv.max.x - (out.z + border.z) * uvPerUnit.x, place.uv.max.x - out.z * uvPerUnit.x};
    const float v[] = {
        place.uv.min.y + out.y * uvPerUnit.y, place.uv.min.y + (out.y + border.y) * uvPerUnit.y,
        place.uv.max.y - (out.w + border.w) * uvPerUnit.y, place.uv.max.y - out.w * uvPerUnit.y};
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            if (x[column + 1] <= x[column] || y[row] <= y[row + 1]) continue;
            auto corner = [&](int i, int j) {
                return QuadVertex{centre + right * x[i] + up * y[j], {u[i], v[j]}, colour};
            };
            const QuadVertex corners[4] = {corner(column, row), corner(column + 1, row),
                                           corner(column + 1, row + 1), corner(column, row + 1)};
            batch.AddQuad(*place.page, false, corners);
        }
    }
}

}  // namespace engine
