#pragma once
#include "engine/ui/Widget.h"

namespace engine {

class Camera;
class SceneObject;

// Keeps its object where a camera shows a thing of the scene: health bars, floating numbers.
class WorldFollower final : public Widget {
public:
    // `offset` in metres, in the world. Stays where it is once the target or the camera has gone.
    void Follow(Handle<SceneObject> target, Handle<Camera> camera, glm::vec3 offset = glm::vec3(0));

private:
    void Arrange() override;

    Handle<SceneObject> _target;
    Handle<Camera> _camera;
    glm::vec3 _offset{0};
};

}  // namespace engine
