#pragma once
#include <optional>

#include "combat/Activities.h"
#include "engine/scene/SceneObject.h"

namespace game {

struct CameraFollowAct {
    engine::Handle<engine::SceneObject> Target;

    bool IsLost() const { return !Target; }
};

// Keeps the camera over somebody as he walks up and down the room. Sideways it stands still.
class CameraFollowSys final : public AActivitySystem<CameraFollowAct> {
public:
    // `rig` carries the camera and looks along its direction.
    explicit CameraFollowSys(engine::Handle<engine::SceneObject> rig);

    // It goes no farther back or ahead than to where it sees these z in its middle; the far end wins where
    // both can't hold. Nothing: wherever he goes.
    void StopAt(std::optional<float> nearest, std::optional<float> farthest) {
        _nearest = nearest;
        _farthest = farthest;
    }
    // Jumps there now. Whoever was followed before isn't any more.
    Activity StartActivity(engine::Handle<engine::SceneObject> target);
    // Jumps to where it is heading.
    void CatchUp();
    void OnUpdate(float deltaTime) override;

private:
    // A share of the way to where the camera sees `target`.
    void Follow(const engine::SceneObject& target, float share);

    engine::Handle<engine::SceneObject> _rig;
    float _zOffset;  // from whom it follows, metres
    std::optional<float> _nearest, _farthest;
    Activity _act;
};

}  // namespace game
