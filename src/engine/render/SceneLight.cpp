#include "engine/render/SceneLight.h"

#include "engine/render/Stage.h"

namespace engine {
namespace {

// The one that was switched on last: the next level's light comes before the old one's goes.
Handle<SceneLight> shown;

}  // namespace

void SceneLight::OnEnabled() {
    shown = this;
    Stage::Get().Light = {glm::normalize(ToKey), Key, Sky, Ground, Fog, FogTop, FogBottom};
}

void SceneLight::OnDisabled() {
    if (shown.Readable() == this) Stage::Get().Light = {};
}

}  // namespace engine
