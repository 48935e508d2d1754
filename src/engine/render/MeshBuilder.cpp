/*
 * Turns simple shapes into a list of coloured triangles. Most shape methods work in coordinates of
 * their own and collect corners in `_corners`, three to a triangle, through Face where their order
 * is right or Hull where it may need turning. Finish then paints them with the brush, moves them
 * by its matrix and appends them to `_vertices`, so the brush must be set before a shape is made.
 * SoftPatch writes its vertices itself. Outline doubles what is there by then, and Build moves it
 * all into a mesh.
 */
#include "engine/render/MeshBuilder.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>
#include <numbers>
#include <tuple>
#include <utility>

#include "engine/core/Colour.h"

namespace engine {
namespace {

constexpr float FullTurn = 2 * std::numbers::pi_v<float>;

float NextRandom(unsigned& state) {  // 0 to 1
    // Unsigned overflow wraps and is part of the sequence. The upper 24 bits are used, as the
    // lowest ones repeat soon; they fit a float exactly, so the result stays below 1.
    state = state * 1664525u + 1013904223u;
    return float(state >> 8) / float(1 << 24);
}

using Triangle3 = std::array<glm::vec3, 3>;

// A unit sphere of equal triangles.
std::vector<Triangle3> Icosphere(int detail) {
    const float t = (1 + std::sqrt(5.0f)) / 2;
    const std::array<glm::vec3, 12> p{{{-1, t, 0},
                                       {1, t, 0},
                                       {-1, -t, 0},
                                       {1, -t, 0},
                                       {0, -1, t},
                                       {0, 1, t},
                                       {0, -1, -t},
                                       {0, 1, -t},
                                       {t, 0, -1},
                                       {t, 0, 1},
                                       {-t, 0, -1},
                                       {-t, 0, 1}}};
    constexpr int Faces[20][3] = {{0, 11, 5}, {0, 5, 1},  {0, 1, 7},   {0, 7, 10}, {0, 10, 11},
                                  {1, 5, 9},  {5, 11, 4}, {11, 10, 2}, {10, 7, 6}, {7, 1, 8},
                                  {3, 9, 4},  {3, 4, 2},  {3, 2, 6},   {3, 6, 8},  {3, 8, 9},
                                  {4, 9, 5},  {2, 4, 11}, {6, 2, 10},  {8, 6, 7},  {9, 8, 1}};
    std::vector<Triangle3> faces;
    for (auto& f : Faces) {
        faces.push_back({glm::normalize(p[f[0]]), glm::normalize(p[f[1]]), glm::normalize(p[f[2]])});
    }
    // Each round splits every triangle in four. The cap of 4 limits this to 20 * 256 = 5120
    // triangles; zero or less leaves the 20.
    for (detail = std::min(detail, 4); detail > 0; --detail) {
        std::vector<Triangle3> finer;
        for (auto& [a, b, c] : faces) {
            // Both triangles at an edge get exactly the same middle, as a + b equals b + a in
            // floats too, so no cracks open.
            const glm::vec3 ab = glm::normalize(a + b), bc = glm::normalize(b + c),
                            ca = glm::normalize(c + a);
            for (const Triangle3& part :
                 {Triangle3{a, ab, ca}, Triangle3{ab, b, bc}, Triangle3{ca, bc, c}, Triangle3{ab, bc, ca}}) {
                finer.push_back(part);
            }
        }
        faces = std::move(finer);
    }
    return faces;
}

}  // namespace

void MeshBuilder::Triangle(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c) {
    Face(a, b, c);
    Finish();
}

void MeshBuilder::Quad(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, const glm::vec3& d) {
    Face(a, b, c, d);
    Finish();
}

void MeshBuilder::Face(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c) {
    const glm::vec3 normal = glm::cross(b - a, c - a);
    // Triangles with almost no area have no direction, and Finish would divide by their zero
    // length. Shapes rely on this where corners fall together, as at the tip of a cone.
    if (glm::dot(normal, normal) < 1e-14f) return;
    _corners.insert(_corners.end(), {a, b, c});
}

void MeshBuilder::Face(const glm::vec3& a, const glm::vec3& b, const glm::vec3& c, const glm::vec3& d) {
    // Each half is tested by itself: if a and d are the same point, only a, b, c remains.
    Face(a, b, c);
    Face(a, c, d);
}

void MeshBuilder::Hull(const glm::vec3& centre, const glm::vec3& a, glm::vec3 b, glm::vec3 c) {
    // The cross product is the way the triangle faces; if that is towards `centre`, swapping two
    // corners turns it outwards.
    if (glm::dot(glm::cross(b - a, c - a), a - centre) < 0) std::swap(b, c);
    Face(a, b, c);
}

void MeshBuilder::Hull(const glm::vec3& centre, const glm::vec3& a, glm::vec3 b, const glm::vec3& c,
                       glm::vec3 d) {
    // The diagonals give the direction of the whole quad, even if one half has no area.
    if (glm::dot(glm::cross(c - a, d - b), a - centre) < 0) std::swap(b, d);
    Face(a, b, c, d);
}

void MeshBuilder::Box(const glm::vec3& size, float bevel) {
    const glm::vec3 half = size * 0.5f, centre(0, half.y, 0);
    // Just below half of the thinnest side at most, so that the flat faces keep some width.
    const float inset = std::min({bevel, half.x * 0.99f, half.y * 0.99f, half.z * 0.99f});
    // The corner with these signs, as the end of the face that looks along `axis`.
    auto corner = [&](glm::vec3 sign, int axis) {
        // With size 2 each way and a bevel of 0.25, the end on the x face is (1, 0.75, 0.75) from
        // the centre and the one on the y face (0.75, 1, 0.75); the bevel joins them.
        glm::vec3 point = half - inset;
        point[axis] = half[axis];
        return centre + sign * point;
    };
    for (int axis = 0; axis < 3; ++axis) {
        const int u = (axis + 1) % 3, v = (axis + 2) % 3;
        for (const float side : {-1.0f, 1.0f}) {
            auto at = [&](float su, float sv, int end) {
                glm::vec3 sign;
                sign[axis] = side;
                sign[u] = su;
                sign[v] = sv;
                return corner(sign, end);
            };
            Hull(centre, at(-1, -1, axis), at(1, -1, axis), at(1, 1, axis), at(-1, 1, axis));
            if (inset <= 0) continue;
            // The bevelled edges to the face along u.
            for (const float su : {-1.0f, 1.0f}) {
                // Only edges towards the next axis: 3 axes, 2 sides and 2 signs make the 12 edges
                // once each.
                Hull(centre, at(su, -1, axis), at(su, 1, axis), at(su, 1, u), at(su, -1, u));
            }
            // A corner triangle touches all three axes, so the x axis alone makes the eight, or
            // each would come three times.
            if (axis != 0) continue;
            for (const float su : {-1.0f, 1.0f}) {
                for (const float sv : {-1.0f, 1.0f})
                    Hull(centre, at(su, sv, 0), at(su, sv, 1), at(su, sv, 2));
            }
        }
    }
    Finish();
}

void MeshBuilder::Cylinder(float bottomRadius, float topRadius, float height, int sides) {
    // Starting and ending on the axis closes the bottom and the top. A radius of 0 makes that end
    // a point.
    const std::array<glm::vec2, 4> profile{{{0, 0}, {bottomRadius, 0}, {topRadius, height}, {0, height}}};
    Lathe(profile, sides);
}

void MeshBuilder::Capsule(float radius, float height, int sides) {
    // Steps in a quarter circle: 12 sides give 3, and so a profile of 2 * (3 + 1) = 8 points.
    const int rings = std::clamp(sides / 4, 2, 16);
    std::vector<glm::vec2> profile;
    for (int half = 0; half < 2; ++half) {
        // Centre of each half circle. If the height is less than twice the radius, both coincide
        // and a sphere is left.
        const float middle = half == 0 ? radius : std::max(radius, height - radius);
        for (int i = 0; i <= rings; ++i) {
            const float angle = (float(half) - 1 + float(i) / float(rings)) * FullTurn / 4;
            profile.push_back({radius * std::cos(angle), middle + radius * std::sin(angle)});
        }
    }
    Lathe(profile, sides);
}

void MeshBuilder::Sphere(float radius, int detail) {
    for (auto& [a, b, c] : Icosphere(detail)) Hull({0, 0, 0}, a * radius, b * radius, c * radius);
    Finish();
}

void MeshBuilder::Rock(float radius, int detail, unsigned seed) {
    // Dents by direction, so that neighbouring triangles agree about their shared corners.
    auto dent = [&](const glm::vec3& p) {
        // Whole thousandths are the key of a direction; a negative one wraps when cast to
        // unsigned, which is well defined.
        const glm::ivec3 cell(glm::round(p * 1000.0f));
        unsigned state = seed * 747796405u + unsigned(cell.x) * 73856093u + unsigned(cell.y) * 19349663u +
                         unsigned(cell.z) * 83492791u;
        NextRandom(state);
        // A factor from 0.8 to just under 1.1: radius 2 gives 1.6 to 2.2. Corners only slide along
        // their rays, so no triangle turns over.
        return p * radius * (0.8f + 0.3f * NextRandom(state));
    };
    for (auto& [a, b, c] : Icosphere(detail)) Hull({0, 0, 0}, dent(a), dent(b), dent(c));
    Finish();
}

// Goes through Face, not Hull, so that profiles with hollows work; in return, one that runs from
// the top down comes out inside out.
void MeshBuilder::Lathe(std::span<const glm::vec2> profile, int sides) {
    sides = std::clamp(sides, 3, 64);
    auto at = [&](const glm::vec2& point, int side) {
        // Half a step on, so that a flat side looks along z, and a four-sided shape is a box.
        const float angle = (float(side % sides) + 0.5f) * FullTurn / float(sides);
        return glm::vec3(point.x * std::sin(angle), point.y, -point.x * std::cos(angle));
    };
    for (std::size_t i = 1; i < profile.size(); ++i) {
        for (int side = 0; side < sides; ++side) {
            Face(at(profile[i - 1], side), at(profile[i], side), at(profile[i], side + 1),
                 at(profile[i - 1], side + 1));
        }
    }
    Finish();
}

void MeshBuilder::Tube(std::span<const glm::vec4> path, int sides) {
    if (path.size() < 2) return;
    sides = std::clamp(sides, 3, 64);
    auto way = [&](std::size_t from) {
        // The tiny step up gives two points at the same place a direction instead of a division by
        // zero.
        return glm::normalize(glm::vec3(path[from + 1] - path[from]) + glm::vec3(0, 1e-6f, 0));
    };
    std::vector<std::vector<glm::vec3>> rings;
    // To start with, the side must not lie along the tube: it is y, or x where the tube sets off
    // steeply.
    glm::vec3 side = std::abs(way(0).y) > 0.9f ? glm::vec3(1, 0, 0) : glm::vec3(0, 1, 0);
    for (std::size_t i = 0; i < path.size(); ++i) {
        const std::size_t last = path.size() - 2;
        // The mean of the pieces before and after the point, so that the ring halves the bend: 45
        // degrees at a right angle. An end has one piece and counts it twice.
        const glm::vec3 along = glm::normalize(way(i == 0 ? 0 : i - 1) + way(std::min(i, last)));
        // The ring turns as little as possible from the one before, so that the tube isn't twisted.
        side = glm::normalize(side - along * glm::dot(side, along));
        const glm::vec3 up = glm::cross(along, side);
        std::vector<glm::vec3>& ring = rings.emplace_back();
        // The first corner comes again at the end, so that corner + 1 needs no wrapping below.
        for (int corner = 0; corner <= sides; ++corner) {
            const float angle = (float(corner % sides) + 0.5f) * FullTurn / float(sides);
            ring.push_back(glm::vec3(path[i]) + (side * std::cos(angle) + up * std::sin(angle)) * path[i].w);
        }
    }
    const glm::vec3 start(path.front()), end(path.back());
    for (std::size_t corner = 0; corner < std::size_t(sides); ++corner) {
        // The cap at the start takes the ring backwards, the one at the end forwards, so that both
        // face away from the tube.
        Face(start, rings.front()[corner + 1], rings.front()[corner]);
        for (std::size_t i = 1; i < rings.size(); ++i) {
            Face(rings[i - 1][corner], rings[i - 1][corner + 1], rings[i][corner + 1], rings[i][corner]);
        }
        Face(end, rings.back()[corner], rings.back()[corner + 1]);
    }
    Finish();
}

void MeshBuilder::Extrude(std::span<const glm::vec2> outline, float height, float bevel) {
    glm::vec2 middle(0);
    for (const glm::vec2& point : outline) middle += point / float(outline.size());
    // Below half the height, so that some wall remains between the two bevels.
    bevel = std::min(bevel, height * 0.49f);
    auto at = [&](std::size_t i, float y, float inset) {
        const glm::vec2 out = outline[i % outline.size()] - middle;
        // Moves a corner along its ray to the middle: at distance 2, an inset of 0.5 leaves 1 -
        // 0.5 / 2 = 0.75 of it, so 1.5. A larger inset stops at the middle instead of passing it.
        const glm::vec2 point = middle + out * std::max(0.0f, 1 - inset / glm::length(out));
        return glm::vec3(point.x, y, point.y);
    };
    const glm::vec3 centre(middle.x, height / 2, middle.y), top(middle.x, height, middle.y);
    for (std::size_t i = 0; i < outline.size(); ++i) {
        Hull(centre, {middle.x, 0, middle.y}, at(i, 0, bevel), at(i + 1, 0, bevel));
        Hull(centre, top, at(i, height, bevel), at(i + 1, height, bevel));
        Hull(centre, at(i, bevel, 0), at(i, height - bevel, 0), at(i + 1, height - bevel, 0),
             at(i + 1, bevel, 0));
        if (bevel <= 0) continue;
        Hull(centre, at(i, 0, bevel), at(i, bevel, 0), at(i + 1, bevel, 0), at(i + 1, 0, bevel));
        Hull(centre, at(i, height - bevel, 0), at(i, height, bevel), at(i + 1, height, bevel),
             at(i + 1, height - bevel, 0));
    }
    Finish();
}

void MeshBuilder::SoftPatch(const glm::vec2& size, float core, float corner) {
    constexpr int Sides = 16;
    constexpr std::array<float, 4> Steps{0, 0.35f, 0.7f, 1};  // from the core to the edge
    // Between the ellipse and the rectangle around it.
    auto outline = [&](int side) {
        const float angle = (float(side % Sides) + 0.5f) * FullTurn / Sides;
        const glm::vec2 round(std::sin(angle), std::cos(angle));
        // Dividing by the larger coordinate pushes the point from the circle out to the square
        // around it.
        const glm::vec2 square = round / std::max(std::abs(round.x), std::abs(round.y));
        return glm::mix(square, round, corner) * size * 0.5f;
    };
    const glm::vec4 colour = brush.colour;
    // Finish colours by height and would give a flat shape no fade, so vertices are made here;
    // `lowColour` and `variety` have no effect.
    auto emit = [&](int side, float reach, float alpha) {
        const glm::vec2 at = outline(side) * reach;
        const glm::vec4 place = brush.place * glm::vec4(at.x, 0, at.y, 1);
        const glm::vec4 faded(glm::vec3(colour), colour.a * alpha);
        _vertices.push_back({place,
                             PackColour(faded),
                             {0, 1, 0},
                             std::uint8_t(brush.part),
                             std::uint8_t(brush.glow * 255),
                             0});
    };
    // Level at both ends, so that neither the core nor the edge shows a line: 1, 0.718, 0.216 and
    // 0 at the four steps.
    auto alpha = [](float step) { return (1 - step) * (1 - step) * (1 + 2 * step); };
    for (int side = 0; side < Sides; ++side) {
        emit(0, 0, 1);
        emit(side, core, 1);
        emit(side + 1, core, 1);
        for (std::size_t i = 1; i < Steps.size(); ++i) {
            // The steps share out what lies outside the core: with a core of 0.5 the rings are at
            // 0.5, 0.675, 0.85 and 1.
            const float from = glm::mix(core, 1.0f, Steps[i - 1]), to = glm::mix(core, 1.0f, Steps[i]);
            const float inner = alpha(Steps[i - 1]), outer = alpha(Steps[i]);
            emit(side, from, inner);
            emit(side, to, outer);
            emit(side + 1, to, outer);
            emit(side, from, inner);
            emit(side + 1, to, outer);
            emit(side + 1, from, inner);
        }
    }
}

void MeshBuilder::Finish() {
    // Face may have dropped everything, and then there is no first corner to measure from.
    if (_corners.empty()) return;
    // Measured before the shape is placed, so that the gradient turns with it.
    float bottom = _corners[0].y, top = bottom;
    for (const glm::vec3& corner : _corners) {
        bottom = std::min(bottom, corner.y);
        top = std::max(top, corner.y);
    }
    const glm::vec4 low = brush.lowColour.a < 0 ? brush.colour : brush.lowColour;
    const float height = top - bottom;
    // A matrix that mirrors has a negative determinant and turns triangles inside out; swapping
    // two corners undoes that.
    const bool mirrored = glm::determinant(glm::mat3(brush.place)) < 0;
    for (std::size_t i = 0; i < _corners.size(); i += 3) {
        std::array<glm::vec3, 3> place;
        for (int c = 0; c < 3; ++c) place[c] = brush.place * glm::vec4(_corners[i + c], 1);
        std::array<int, 3> order{0, 1, 2};
        if (mirrored) std::swap(order[1], order[2]);
        // Taken from the placed corners, so that uneven scaling still gives a true normal.
        const glm::vec3 normal =
            glm::normalize(glm::cross(place[order[1]] - place[order[0]], place[order[2]] - place[order[0]]));
        // One number for each triangle, 0.95 to 1.05 at a variety of 0.05. It is drawn even at 0,
        // so changing the variety of one shape leaves the shades of the others alone.
        const float shade = 1 + brush.variety * (2 * NextRandom(_random) - 1);
        for (const int c : order) {
            const float rise = height > 0 ? (_corners[i + c].y - bottom) / height : 1;
            const glm::vec4 colour = glm::mix(low, brush.colour, rise);
            _vertices.push_back({place[c], PackColour({glm::vec3(colour) * shade, colour.a}), normal,
                                 std::uint8_t(brush.part),
                                 std::uint8_t(std::clamp(brush.glow, 0.0f, 1.0f) * 255), 0});
        }
    }
    _corners.clear();
}

// Inside out: only its far side is ever drawn, behind the shape.
void MeshBuilder::Outline(float width, const glm::vec4& colour) {
    // Faces have corners of their own; those at the same place move together, or the shell would burst.
    using Place = std::tuple<int, float, float, float>;
    const auto placeOf = [](const MeshVertex& corner) {
        return Place(corner.part, corner.position.x, corner.position.y, corner.position.z);
    };
    std::map<Place, glm::vec3> ways;
    // Where a face along x meets one along y, the sum points between them, and the corner moves by
    // 0.707 of the width in each direction.
    for (const MeshVertex& corner : _vertices) ways[placeOf(corner)] += glm::normalize(corner.normal);
    // Fixed before the loop, which appends to the same vector and must not go over the shell too.
    const std::size_t count = _vertices.size();
    _vertices.reserve(2 * count);
    for (std::size_t i = 0; i < count; i += 3) {
        for (const std::size_t corner : {i, i + 2, i + 1}) {
            MeshVertex moved = _vertices[corner];
            const glm::vec3 way = ways[placeOf(moved)];
            // Faces back to back can cancel out; such a corner stays where it is.
            if (glm::length(way) > 0) moved.position += glm::normalize(way) * width;
            moved.normal = -moved.normal;
            moved.colour = PackColour(colour);
            moved.glow = 255;
            _vertices.push_back(moved);
        }
    }
}

std::shared_ptr<const Mesh> MeshBuilder::Build() {
    // Starting the random numbers anew makes the same shapes come out the same in each mesh. The
    // brush keeps its settings.
    _random = 1;
    return std::make_shared<Mesh>(std::exchange(_vertices, {}));
}

}  // namespace engine
