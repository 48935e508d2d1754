#include "engine/ui/WorldFollower.h"

#include "engine/render/Camera.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/UiSystem.h"

namespace engine {

void WorldFollower::Follow(Handle<SceneObject> target, Handle<Camera> camera, glm::vec3 offset) {
    _target = target;
    _camera = camera;
    _offset = offset;
}

void WorldFollower::Arrange() {
    if (!_target || !_camera) return;
    const glm::vec2 pixel = _camera->WorldToScreen(_target->Position() + _offset);
    Owner().SetPosition({UiSystem::Get().ToCanvas(pixel), 0});
    Transform().Update();
}

}  // namespace engine
