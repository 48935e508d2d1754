#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/lifetime/ADisposable.h"
#include "run/Activity.h"

namespace game {

// Keeps the camera over somebody as he walks up and down the room. Sideways it stands still.
class CameraFollowSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    // `rig` carries the camera and looks along its direction.
    explicit CameraFollowSys(engine::Handle<engine::SceneObject> rig);

    // Jumps there now. Whoever was followed before isn't any more.
    Activity StartActivity(engine::Handle<engine::SceneObject> target);
    void OnUpdate(float deltaTime) override;
};

}  // namespace game
