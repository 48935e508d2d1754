/*
 * Gathers a matrix for each visible target in every update and draws them all together. Nothing is
 * kept between frames but the activities, so a blob follows its target without further calls.
 */
#include "combat/feedback/ShadowBlobsSys.h"

#include <glm/gtc/matrix_transform.hpp>

#include "configuration/constants/Layers.h"
#include "configuration/view/EnemiesViewConfiguration.h"

namespace game {
namespace {

constexpr float SHADOW_BLOB_HEIGHT = 0.01f;  // above the ground

}  // namespace

ShadowBlobsSys::ShadowBlobsSys(const configuration::EnemiesViewConfiguration& configuration)
    : _blobs(configuration.ProjectileShadowMesh, configuration.ProjectileShadowMaterial,
             configuration::Constants::Layers::LayerDefault) {}

Activity ShadowBlobsSys::CreateShadowBlob(engine::Handle<engine::SceneObject> target, float scale) {
    if (!target || _activities.Count() >= MAX_BLOB_COUNT - 1) return nullptr;
    return _activities.Start({target, scale});
}

void ShadowBlobsSys::OnUpdate(float) {
    _activities.Visit([&](const ShadowBlobAct& blob) {
        // The activity goes on while its target is hidden, and the shadow returns with it.
        if (!blob.Target->ActiveInHierarchy()) return;
        glm::vec3 position = blob.Target->Position();
        position.y = SHADOW_BLOB_HEIGHT;
        // Scales first and moves afterwards, so the scale doesn't affect the position. The height
        // of the mesh stays as it is.
        _blobs.Places.push_back(
            glm::scale(glm::translate(glm::mat4(1), position), glm::vec3(blob.Scale, 1, blob.Scale)));
    });
    // Also called without any places, since this is what removes the blobs of the last frame.
    _blobs.Draw();
}

}  // namespace game
