/*
 * Draws a flat patch at a fixed height just above y = 0, under the object's x and z, turned and
 * scaled with it.
 */
#include "engine/render/ShadowBlob.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/render/MeshBuilder.h"
#include "engine/render/SceneBatch.h"
#include "engine/scene/SceneObject.h"

namespace engine {
namespace {

constexpr float AboveGround = 0.015f;

// Built at the first call and shared by all blobs; each one only places and tints it.
const Mesh& Patch() {
    static const std::shared_ptr<const Mesh> mesh = [] {
        MeshBuilder builder;
        builder.SoftPatch({1, 1}, 0.15f, 1);
        return builder.Build();
    }();
    return *mesh;
}

}  // namespace

Visual::Sphere ShadowBlob::Bounds() const { return {Owner().Position(), glm::length(Size) / 2}; }

void ShadowBlob::Draw(SceneBatch& batch) const {
    const glm::vec3 position = Owner().Position(), scale = Owner().LossyScale();
    glm::mat4 place = glm::translate(glm::mat4(1), {position.x, AboveGround, position.z});
    const glm::vec3 forward = Owner().Forward();
    // Only the heading counts, so a tilted object still has a flat patch: forward (1, 0, 0) gives
    // 90 degrees.
    place = glm::rotate(place, std::atan2(forward.x, forward.z), {0, 1, 0});
    place = glm::scale(place, {Size.x * scale.x, 1, Size.y * scale.z});
    Material material;
    material.Colour = {0.10f, 0.08f, 0.22f, Strength};
    material.Blend = Blending::Ground;
    batch.Add(Patch(), material, {&place, 1}, SceneBatch::Ground, false);
}

}  // namespace engine
