#pragma once
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/level/ILevelEffects.h"

namespace configuration {
struct ConstantsTable;
}

namespace game {

// Lets the player feel heavy hits. One shake at a time: others are dropped while it lasts.
class ShakeCameraSys final : public framework::ADisposable {
public:
    // `camera` lies at the origin of its parent, and is put back there.
    ShakeCameraSys(engine::Handle<engine::SceneObject> camera,
                   const configuration::ConstantsTable& constants);

    // The link to the shake that is under way.
    Activity StartShakeCameraActivity(CameraShakeSource source);

private:
    class ShakeAct;
    engine::Handle<engine::SceneObject> _camera;
    const configuration::ConstantsTable& _constants;
    framework::Ref<framework::Pool<ShakeAct>> _pool;
    Activity _activity;
};

}  // namespace game
