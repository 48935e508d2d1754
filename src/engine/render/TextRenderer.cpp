/*
 * Lays out one line of text in ems and draws each glyph as a quad, centred on the object.
 * ForGlyphs walks the characters for both measuring and drawing, so Width and Draw agree on the
 * length. Draw measures first, since the start of the line depends on its width.
 */
#include "engine/render/TextRenderer.h"

#include <algorithm>

#include "engine/core/Colour.h"
#include "engine/core/Text.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

constexpr float CapitalHeight = 0.7f;  // ems

// Calls draw(glyph, pen) for each character, the pen beginning at 0; answers where it ends. In ems.
template <class F>
float ForGlyphs(Font& font, std::string_view text, F&& draw) {
    float pen = 0;
    // The view is a copy that TakeCharacter shortens from the front until it is empty. The first
    // character has none before it and so gets no kerning.
    for (char32_t before = 0; !text.empty();) {
        const char32_t character = TakeCharacter(text);
        if (before) pen += font.Kerning(before, character);
        const Glyph& glyph = font.Get(character);
        draw(glyph, pen);
        pen += glyph.advance;
        before = character;
    }
    return pen;
}

}  // namespace

// Without the object's scale, which only Draw and Bounds apply; 0 if there is no font.
float TextRenderer::Width() const {
    engine::Font* font = UiSystem::Get().Fonts().Get(Font);
    return font ? Size * ForGlyphs(*font, Text, [](auto&, float) {}) : 0;
}

Visual::Sphere TextRenderer::Bounds() const {
    const glm::vec3 scale = Owner().LossyScale();
    // No character is wider than an em.
    const float reach = Size * (1 + static_cast<float>(Text.size()) / 2);
    return {Owner().Position(), reach * std::max(scale.x, scale.y)};
}

void TextRenderer::Draw(SceneBatch& batch) const {
    engine::Font* font = UiSystem::Get().Fonts().Get(Font);
    if (!font || Text.empty()) return;
    const glm::vec3 scale = Owner().LossyScale() * Size, centre = Owner().Position();
    const glm::quat turn = Owner().Rotation();
    const glm::vec3 right = (FacesCamera ? batch.view.right : turn * glm::vec3(1, 0, 0)) * scale.x;
    const glm::vec3 up = (FacesCamera ? batch.view.up : turn * glm::vec3(0, 1, 0)) * scale.y;
    const float width = ForGlyphs(*font, Text, [](auto&, float) {});
    // The object's place is the middle of the line and of the height of its capitals, so the
    // baseline lies 0.35 em below it.
    const glm::vec2 start(-width / 2, -CapitalHeight / 2);

    const auto draw = [&](const glm::vec4& paint, float grow) {
        const std::uint32_t colour = PackColour(paint);
        // The value at which a letter's edge is drawn: 0.5 for the letter itself, less for a wider
        // shape. Growing by half of Spread gives 0.25; the lower limit keeps it above 0 for
        // outlines that are too wide.
        const float edge = std::max(0.5f - grow / (2 * engine::Font::Spread), 0.05f);
        ForGlyphs(*font, Text, [&](const Glyph& glyph, float pen) {
            // A glyph without a picture, as a space may be, draws nothing, but the pen still moves
            // on by its advance.
            if (!glyph.place.page) return;
            const glm::vec2 low = start + glm::vec2(pen, 0) + glyph.rect.min;
            const glm::vec2 high = start + glm::vec2(pen, 0) + glyph.rect.max;
            const Rect& uv = glyph.place.uv;  // its y points down
            const auto corner = [&](float x, float y, float u, float v) {
                return QuadVertex{centre + right * x + up * y, {u, v}, colour, edge};
            };
            const QuadVertex corners[4] = {
                corner(low.x, high.y, uv.min.x, uv.min.y), corner(high.x, high.y, uv.max.x, uv.min.y),
                corner(high.x, low.y, uv.max.x, uv.max.y), corner(low.x, low.y, uv.min.x, uv.max.y)};
            batch.AddQuad(*glyph.place.page, false, corners);
        });
    };
    // All outlines first: none may cover the letter beside it.
    if (Outline > 0) draw(OutlineColour, Outline);
    draw(Colour, 0);
}

}  // namespace engine
