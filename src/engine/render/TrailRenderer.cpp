#include "engine/render/TrailRenderer.h"

#include <algorithm>

#include "engine/core/Colour.h"
#include "engine/render/ParticleShapes.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float ShortestStep = 0.08f;  // metres between two points

}  // namespace

void TrailRenderer::OnDisabled() {
    Visual::OnDisabled();
    Clear();
}

void TrailRenderer::OnUpdate(float deltaTime) {
    for (Point& point : _points) point.age += deltaTime;
    std::erase_if(_points, [&](const Point& point) { return point.age >= Time; });
    if (!Emitting) return;
    const glm::vec3 position = Owner().Position();
    if (_points.empty() || glm::distance(_points.back().position, position) >= ShortestStep) {
        _points.push_back({position, 0});
    }
}

Visual::Sphere TrailRenderer::Bounds() const {
    const glm::vec3 head = Owner().Position();
    float reach = Width;
    for (const Point& point : _points) reach = std::max(reach, glm::distance(point.position, head) + Width);
    return {head, reach};
}

void TrailRenderer::Draw(SceneBatch& batch) const {
    if (_points.size() < 2) return;
    const glm::vec3 toEye = glm::cross(batch.view.up, batch.view.right);
    // The band runs through the middle of the glow, from edge to edge.
    const glm::vec4 area = ParticleArea(ParticleShape::Glow);
    const float middle = (area.y + area.w) / 2;
    const bool attached = Emitting && _points.back().age < 0.1f;
    const glm::vec3 head = attached ? Owner().Position() : _points.back().position;

    struct Cross {
        glm::vec3 left, right;
        std::uint32_t colour;
    };
    auto cross = [&](const glm::vec3& position, const glm::vec3& way, float age) {
        const float fresh = glm::clamp(1 - age / Time, 0.0f, 1.0f);
        const glm::vec3 side = glm::cross(way, toEye);
        const float length = glm::length(side);
        const glm::vec3 out = length > 1e-5f ? side * (Width * fresh / 2 / length) : glm::vec3(0);
        return Cross{position - out, position + out, PackColour(glm::mix(EndColour, Colour, fresh))};
    };
    Cross before = cross(_points[0].position, _points[1].position - _points[0].position, _points[0].age);
    for (std::size_t i = 1; i < _points.size(); ++i) {
        const bool last = i + 1 == _points.size();
        const glm::vec3 at = last ? head : _points[i].position;
        const glm::vec3 next = last ? at : _points[i + 1].position;
        const Cross here = cross(at, next - _points[i - 1].position, last && attached ? 0 : _points[i].age);
        const QuadVertex corners[4] = {{before.left, {area.x, middle}, before.colour},
                                       {before.right, {area.z, middle}, before.colour},
                                       {here.right, {area.z, middle}, here.colour},
                                       {here.left, {area.x, middle}, here.colour}};
        batch.AddQuad(ParticleTexture(), Additive, corners);
        before = here;
    }
}

}  // namespace engine
