#include "engine/render/SceneBatch.h"

#include <algorithm>

#include "engine/render/Mesh.h"

namespace engine {

void SceneBatch::Clear() {
    _data.clear();
    for (auto& groups : _groups) groups.clear();
    for (QuadList& quads : _quads) {
        quads.vertices.clear();
        quads.runs.clear();
    }
}

SceneBatch::Queue SceneBatch::QueueFor(const Material& material) {
    switch (material.Blend) {
        case Blending::Opaque: return Opaque;
        case Blending::Ground: return Ground;
        case Blending::Transparent: return Transparent;
        case Blending::Additive: return Additive;
    }
    return Opaque;
}

void SceneBatch::Add(const Mesh& mesh, const Material& material, std::span<const glm::mat4> parts,
                     Queue queue, bool throwsShadow) {
    const auto perInstance = std::size_t(mesh.Parts());
    const std::size_t count = parts.size() / perInstance;
    if (count == 0 || mesh.Vertices().empty()) return;
    const Group group{&mesh, std::uint32_t(_data.size()), std::uint32_t(count)};
    const glm::vec4 colour = queue == Opaque ? glm::vec4(glm::vec3(material.Colour), 1) : material.Colour;
    const float additive = material.Blend == Blending::Additive ? 1 : 0;
    for (std::size_t i = 0; i < count; ++i) {
        _data.insert(_data.end(), {colour, material.RimColour, {material.Glow, additive, 0, 0}});
        for (const glm::mat4& part : parts.subspan(i * perInstance, perInstance)) {
            const glm::mat4 rows = glm::transpose(part);
            _data.insert(_data.end(), {rows[0], rows[1], rows[2]});
        }
    }
    _groups[queue].push_back(group);
    if (throwsShadow) _groups[Shadows].push_back(group);
}

QuadVertex* SceneBatch::AddQuads(const std::shared_ptr<Texture>& texture, bool additive, std::size_t count) {
    QuadList& list = _quads[additive];
    const std::size_t first = list.vertices.size();
    if (list.runs.empty() || list.runs.back().texture != texture) {
        list.runs.push_back({texture, std::uint32_t(first), 0});
    }
    list.vertices.resize(first + 4 * count);
    list.runs.back().vertexCount += std::uint32_t(4 * count);
    return list.vertices.data() + first;
}

void SceneBatch::AddQuad(const std::shared_ptr<Texture>& texture, bool additive,
                         std::span<const QuadVertex, 4> corners) {
    std::ranges::copy(corners, AddQuads(texture, additive, 1));
}

}  // namespace engine
