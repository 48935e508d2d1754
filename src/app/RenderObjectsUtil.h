#pragma once
#include <memory>
#include <vector>

#include "engine/core/Describe.h"
#include "engine/render/Camera.h"
#include "engine/scene/HandleInfo.h"
#include "engine/scene/Routine.h"
#include "engine/scene/SceneObject.h"

namespace game {

// For authors: photographs objects and writes each picture into the application's folder, as a PNG file with
// the object's name. Nothing in the game uses it. Without a camera it does nothing.
class RenderObjectsUtil final : public engine::Component {
public:
    engine::Handle<engine::Camera> RenderCamera;
    float ObjectScale = 1;  // of the objects and of the picture, which has 1400 × 2048 pixels at 1
    std::vector<engine::Handle<engine::SceneObject>> Objects;

    // One picture of the objects as they stand in the scene, named after the first.
    void TakeScreenshot();
    // One picture for each object, of a copy that stands alone for 3 seconds.
    void TakeScreenshots();

private:
    // The texture that the camera draws into from now on.
    std::shared_ptr<engine::Texture> AimCamera();
    engine::Routine PhotographCopies(std::shared_ptr<engine::Texture> target);
};
DESCRIBE(RenderObjectsUtil, RenderCamera, ObjectScale, Objects)

}  // namespace game
