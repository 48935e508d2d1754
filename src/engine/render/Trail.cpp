/*
 * Keeps a short list of points along a way and draws it as a band that narrows and changes colour
 * with age. In each frame Age comes first and drops what is too old, then MoveTo adds the new
 * place or moves the newest point there. Draw joins neighbouring points with quads that face the
 * viewer.
 */
#include "engine/render/Trail.h"

#include <algorithm>

#include "engine/core/Colour.h"
#include "engine/render/ParticleShapes.h"
#include "engine/render/SceneBatch.h"

namespace engine {
namespace {

constexpr float StraightCosine = 0.995f;  // about 6 degrees
constexpr float ShortestBend = 0.08f;     // metres between two bends

}  // namespace

void Trail::Age(float seconds, float time) {
    for (std::size_t i = 0; i < _count; ++i) _points[i].age += seconds;
    // A point goes only once the one after it is too old as well, because Draw still needs it to
    // cut the oldest piece. With a time of 0.35, ages 0.5, 0.4 and 0.1 lose only the first. The
    // last point goes by its own age.
    std::size_t gone = 0;
    while (gone < _count && (gone + 1 < _count ? _points[gone + 1] : _points[gone]).age >= time) ++gone;
    if (gone == 0) return;
    std::copy(_points.begin() + gone, _points.begin() + _count, _points.begin());
    _count -= gone;
}

// The newest point is provisional: it is replaced while the way runs straight on or its last piece
// is still shorter than ShortestBend. An object that stands still therefore adds no points.
void Trail::MoveTo(const glm::vec3& position) {
    if (_count >= 2) {
        const glm::vec3 before = _points[_count - 1].position - _points[_count - 2].position;
        const glm::vec3 now = position - _points[_count - 1].position;
        const float straight = glm::dot(before, now), lengths = glm::dot(before, before) * glm::dot(now, now);
        // Compares squares to spare the roots; the sign is lost in squaring, so a turn of more
        // than 90 degrees is caught first.
        const bool bends = straight < 0 || straight * straight < StraightCosine * StraightCosine * lengths;
        if (!bends || glm::dot(before, before) < ShortestBend * ShortestBend) --_count;
    }
    if (_count == _points.size()) {
        std::copy(_points.begin() + 1, _points.end(), _points.begin());
        --_count;
    }
    _points[_count++] = {position, 0};
}

float Trail::Reach(const glm::vec3& centre) const {
    float reach = 0;
    for (std::size_t i = 0; i < _count; ++i) {
        reach = std::max(reach, glm::distance(_points[i].position, centre));
    }
    return reach;
}

void Trail::Draw(const TrailStyle& style, SceneBatch& batch) const {
    if (_count < 2) return;
    // One direction serves the whole band, so all its crosses are turned alike towards the viewer.
    const glm::vec3 toEye = glm::cross(batch.view.up, batch.view.right);
    // The band runs through the middle of the glow, from edge to edge.
    static const glm::vec4 area = ParticleArea(ParticleShape::Glow);
    static const auto texture = ParticleTexture();
    const float middle = (area.y + area.w) / 2;

    struct Cross {
        glm::vec3 left, right;
        std::uint32_t colour;
    };
    const auto cross = [&](const Point& point, const glm::vec3& way) {
        // Falls from 1 at age 0 to 0 at style.Time and drives both width and colour: at age 0.07
        // of 0.35 it is 0.8, so a Width of 0.25 becomes 0.2.
        const float fresh = glm::clamp(1 - point.age / style.Time, 0.0f, 1.0f);
        const glm::vec3 side = glm::cross(way, toEye);
        const float length = glm::length(side);
        // A way that runs straight at the viewer, or of no length, has no side; the band gets no
        // width there instead of a division by zero.
        const glm::vec3 out = length > 1e-5f ? side * (style.Width * fresh / 2 / length) : glm::vec3(0);
        return Cross{point.position - out, point.position + out,
                     PackColour(glm::mix(style.EndColour, style.Colour, fresh))};
    };
    // The oldest piece is cut where it has just gone.
    Point end = _points[0];
    if (end.age > style.Time) {
        // Ages 0.5 and 0.1 with a Time of 0.35 give 0.375 of the way to the next point. Age has
        // left that one younger than Time, so the divisor is above 0.
        const float part = (end.age - style.Time) / (end.age - _points[1].age);
        end = {glm::mix(end.position, _points[1].position, part), style.Time};
    }
    Cross before = cross(end, _points[1].position - end.position);
    // Room for exactly one quad per piece; the loop below must fill all four corners of each.
    QuadVertex* corner = batch.AddQuads(texture, style.Additive, _count - 1);
    for (std::size_t i = 1; i < _count; ++i) {
        // Inner points take the direction from the point before to the one after, so that two
        // quads meet in the same cross without a gap. The last has no successor and uses its own
        // piece.
        const std::size_t next = std::min(i + 1, _count - 1);
        const Cross here = cross(_points[i], _points[next].position - _points[i - 1].position);
        *corner++ = {before.left, {area.x, middle}, before.colour};
        *corner++ = {before.right, {area.z, middle}, before.colour};
        *corner++ = {here.right, {area.z, middle}, here.colour};
        *corner++ = {here.left, {area.x, middle}, here.colour};
        before = here;
    }
}

}  // namespace engine
