/*
 * Turns a sprite, or a plain colour, into quads and polygons for the canvas writer. Draw settles
 * the colours and the rectangle, leaves early when nothing would be seen, and hands the rest to
 * the drawing of the kind at hand. A picture out of view is at most prepared, so that it can be
 * ready when it scrolls in. Each request to the sprite carries the wanted pixel density, by which
 * the sprite picks one of its copies; the place it returns may still lack a page.
 */
#include "engine/ui/Picture.h"

#include <cmath>
#include <numbers>

#include "engine/ui/CanvasWriter.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/SpriteStore.h"
#include "engine/ui/UiSystem.h"

namespace engine {
namespace {

// The overhang runs left, top, right, bottom. As y points up, w lowers min.y and y raises max.y.
Rect WithOverhang(const Rect& rect, const glm::vec4& overhang) {
    return {{rect.min.x - overhang.x, rect.min.y - overhang.w},
            {rect.max.x + overhang.z, rect.max.y + overhang.y}};
}

Rect FitAspect(const Rect& rect, glm::vec2 size) {
    if (size.x <= 0 || size.y <= 0) return rect;
    const glm::vec2 room = rect.Size();
    // The smaller ratio keeps both sides inside: a size of 50 by 50 in a room of 200 by 100 gives
    // min(4, 2) = 2, so a centred 100 by 100.
    const glm::vec2 half = size * std::min(room.x / size.x, room.y / size.y) * 0.5f;
    return {rect.Centre() - half, rect.Centre() + half};
}

// Where a point of the rectangle lies in a picture whose y points down.
glm::vec2 UvAt(const Rect& rect, const Rect& uv, glm::vec2 point) {
    const glm::vec2 part = (point - rect.min) / glm::max(rect.Size(), glm::vec2(1e-6f));
    return {glm::mix(uv.min.x, uv.max.x, part.x), glm::mix(uv.max.y, uv.min.y, part.y)};
}

}  // namespace

void Picture::SetSprite(std::string_view name) { _sprite = UiSystem::Get().Sprites().Get(name); }

float Picture::PreferredHeight(float width) const {
    if (!_sprite) return 0;
    // With the aspect kept, a sprite of 100 by 50 asks for a height of 100 at width 200; otherwise
    // the width doesn't matter.
    return _keepAspect && _sprite->size.x > 0 ? _sprite->size.y * width / _sprite->size.x : _sprite->size.y;
}

Rect Picture::Filled(const Rect& whole) const {
    Rect part = whole;
    // Filled from the left by 0.25, a rectangle from 0 to 100 ends at 25. Clock cuts nothing here,
    // so DrawFilled sends it to DrawClock beforehand.
    const glm::vec2 length = whole.Size() * _fill;
    if (_origin == FillFrom::Left) part.max.x = whole.min.x + length.x;
    if (_origin == FillFrom::Right) part.min.x = whole.max.x - length.x;
    if (_origin == FillFrom::Bottom) part.max.y = whole.min.y + length.y;
    if (_origin == FillFrom::Top) part.min.y = whole.max.y - length.y;
    return part;
}

void Picture::Draw(CanvasWriter& writer) const {
    const std::uint32_t upper = PackColour(Tint());
    // The lower colour takes the tint's alpha as a factor, so that fading the tint fades both
    // edges: 0.5 under a tint of 0.5 gives 0.25.
    const std::uint32_t lower =
        _lowerTint == Colour(0) ? upper : PackColour({glm::vec3(_lowerTint), _lowerTint.a * Tint().a});
    Rect rect = Transform().LocalRect();
    const bool filled = _kind == PictureKind::Filled || _kind == PictureKind::SlicedFilled;
    if (filled && _fill <= 0) return;
    if (!_sprite) {
        writer.Fill(filled ? Filled(rect) : rect, lower, upper);
        return;
    }
    if (_keepAspect) rect = FitAspect(rect, _sprite->size);
    // What nobody sees isn't unpacked.
    const float stretch = std::max(rect.Size().x / _sprite->size.x, 1.0f);
    // The stretch is at least 1, so the tested area covers the overhang of both ways of drawing
    // it: Plain scales it by the width ratio, the sliced kinds by a factor of at most 1.
    const Rect whole = WithOverhang(rect, _sprite->overhang * stretch);
    if (!writer.Shows(whole)) {
        constexpr float Soon = 600;  // canvas units away, such as the next rows of a list
        const bool isSliced = _kind == PictureKind::Sliced || _kind == PictureKind::SlicedFilled;
        if (writer.Shows(whole, Soon)) {
            // This must be the density that the drawing will ask for, or another copy would be
            // unpacked. A sprite 100 wide in a rectangle 300 wide, at 2 pixels per unit, needs 6
            // pixels per sprite unit; a sliced frame isn't stretched and needs 2.
            _sprite->Prepare(writer.PixelsPerUnit() * (isSliced ? 1 : rect.Size().x / _sprite->size.x));
        }
        return;
    }
    switch (_kind) {
        case PictureKind::Plain:
            writer.Quad(_sprite->Place(writer.PixelsPerUnit() * rect.Size().x / _sprite->size.x),
                        WithOverhang(rect, _sprite->overhang * (rect.Size().x / _sprite->size.x)), lower,
                        upper);
            break;
        case PictureKind::Filled: DrawFilled(writer, rect, upper); break;
        case PictureKind::Sliced: DrawSliced(writer, rect, lower, upper); break;
        case PictureKind::SlicedFilled: DrawSliced(writer, Filled(rect), lower, upper); break;
    }
}

void Picture::DrawFilled(CanvasWriter& writer, const Rect& rect, std::uint32_t colour) const {
    if (_origin == FillFrom::Clock) {
        DrawClock(writer, rect, colour);
        return;
    }
    // Measured on the whole rectangle, so that the choice of the copy doesn't change with the
    // fill. It is a copy of the place because its uv is cut below.
    AtlasPlace place = _sprite->Place(writer.PixelsPerUnit() * rect.Size().x / _sprite->size.x);
    const Rect part = Filled(rect);
    const glm::vec2 low = UvAt(rect, place.uv, part.min), high = UvAt(rect, place.uv, part.max);
    // The lower point has the larger v, so the corners swap their y to keep min above max in the
    // picture.
    place.uv = {{low.x, high.y}, {high.x, low.y}};
    writer.Quad(place, part, colour, colour);
}

void Picture::DrawClock(CanvasWriter& writer, const Rect& rect, std::uint32_t colour) const {
    const AtlasPlace& place = _sprite->Place(writer.PixelsPerUnit() * rect.Size().x / _sprite->size.x);
    // Without a page there is no texture to draw from yet; a later frame tries again.
    if (!place.page) return;
    const glm::vec2 centre = rect.Centre(), half = rect.Size() * 0.5f;
    const auto corner = [&](glm::vec2 point) {
        return CanvasWriter::Corner{point, UvAt(rect, place.uv, point), colour};
    };
    // A point of the rectangle's edge; turns from 0 to 1, clockwise from the top.
    const auto edge = [&](float turn) {
        const float angle = turn * 2 * std::numbers::pi_v<float>;
        const glm::vec2 way(std::sin(angle), std::cos(angle));
        // Dividing by the longer component pushes the direction out to a square, which half then
        // stretches to the rectangle: a turn of 0.125 points to (0.71, 0.71), becomes (1, 1) and
        // lands in the top right corner.
        return centre + half * way / std::max(std::abs(way.x), std::abs(way.y));
    };
    // Wedges of an eighth: each has one straight outer side.
    for (int i = 0; i < 8 && float(i) / 8 < _fill; ++i) {
        // The last wedge stops at the fill: at 0.3 the third one runs from 0.25 to 0.3 instead of
        // 0.375.
        const CanvasWriter::Corner wedge[] = {corner(centre), corner(edge(float(i) / 8)),
                                              corner(edge(std::min(float(i + 1) / 8, _fill)))};
        writer.Polygon(*place.page, wedge);
    }
}

void Picture::DrawSliced(CanvasWriter& writer, const Rect& inner, std::uint32_t lower,
                         std::uint32_t upper) const {
    const Sprite& sprite = *_sprite;
    const AtlasPlace& place = sprite.Place(writer.PixelsPerUnit());
    // An empty rectangle must stop here, as shade divides by its height.
    if (!place.page || inner.IsEmpty()) return;
    const glm::vec2 room = inner.Size();
    // In a low rectangle the whole frame shrinks evenly, so that its shades keep their places.
    const float frameWidth = std::max(sprite.border.x + sprite.border.z, 1.f);
    // A sprite 40 high in a rectangle 20 high gives 0.5, so a border of 10 becomes 5. The width
    // ratio keeps the left and right borders from overlapping, and 1 keeps the frame from growing.
    const float fit = std::min({room.y / sprite.size.y, room.x / frameWidth, 1.f});
    const glm::vec4 frame = (sprite.border + sprite.overhang) * fit;
    const glm::vec2 full = (sprite.size + glm::vec2(sprite.overhang.x + sprite.overhang.z,
                                                    sprite.overhang.y + sprite.overhang.w)) *
                           fit;
    const Rect outer = WithOverhang(inner, sprite.overhang * fit);

    const float x[] = {outer.min.x, outer.min.x + frame.x, outer.max.x - frame.z, outer.max.x};
    // From the top down, in step with v, which grows downwards in the picture.
    const float y[] = {outer.max.y, outer.max.y - frame.y, outer.min.y + frame.w, outer.min.y};
    const glm::vec2 uvSize = place.uv.Size();
    // Shares of the picture including its overhang; fit cancels out. With a width of 40, a border
    // of 10 and an overhang of 2 on each side, the first cut lies at 12 / 44.
    const float u[] = {0, frame.x / full.x, 1 - frame.z / full.x, 1};
    const float v[] = {0, frame.y / full.y, 1 - frame.w / full.y, 1};
    for (int row = 0; row < 3; ++row) {
        const auto shade = [&](float at) {
            // Clamped, so the overhang takes the plain edge colours. Neighbouring rows ask for the
            // same height at their common edge and so meet in the same colour.
            return MixPacked(lower, upper, std::clamp((at - inner.min.y) / inner.Size().y, 0.f, 1.f));
        };
        for (int column = 0; column < 3; ++column) {
            const AtlasPlace part{place.page,
                                  {place.uv.min + uvSize * glm::vec2(u[column], v[row]),
                                   place.uv.min + uvSize * glm::vec2(u[column + 1], v[row + 1])}};
            writer.Quad(part, {{x[column], y[row + 1]}, {x[column + 1], y[row]}}, shade(y[row + 1]),
                        shade(y[row]));
        }
    }
}

}  // namespace engine
