/*
 * Moves the rig along z only, so that one target stays in view. A new target is reached at once;
 * after that each update covers a share of the way that is left.
 */
#include "combat/feedback/CameraFollowSys.h"

#include <algorithm>

namespace game {
namespace {

constexpr float Haste = 5;  // share of the remaining way in a second

}  // namespace

// Distance in z from the point on the ground that the rig looks at to the rig itself. At height 10
// with Forward (0, -0.8, 0.6) it is 0.6 * (10 / -0.8) = -7.5. The rig must exist and must not look
// level, as Forward().y is a divisor.
CameraFollowSys::CameraFollowSys(engine::Handle<engine::SceneObject> rig)
    : _rig(rig), _zOffset(rig->Forward().z * (rig->Position().y / rig->Forward().y)) {}

Activity CameraFollowSys::StartActivity(engine::Handle<engine::SceneObject> target) {
    if (!target || IsDisposed()) return nullptr;
    Follow(*target, 1);
    // The former activity ends before the new one starts, so that two targets never pull at the
    // rig in turn.
    _act.Dispose();
    return _act = _activities.Start({target});
}

void CameraFollowSys::CatchUp() {
    _activities.Visit([&](const CameraFollowAct& act) { Follow(*act.Target, 1); });
}

void CameraFollowSys::OnUpdate(float deltaTime) {
    // A frame of 0.02 s covers a tenth of the way. From 0.2 s on it covers all of it, and the
    // clamp keeps a longer frame from overshooting.
    const float share = glm::clamp(deltaTime * Haste, 0.0f, 1.0f);
    _activities.Visit([&](const CameraFollowAct& act) { Follow(*act.Target, share); });
}

void CameraFollowSys::Follow(const engine::SceneObject& target, float share) {
    if (!_rig) return;
    glm::vec3 position = _rig->Position();
    float z = target.Position().z;
    // A limit that isn't set falls back to z itself and so changes nothing.
    z = std::max(z, _nearest.value_or(z));
    z = std::min(z, _farthest.value_or(z));
    position.z += (z + _zOffset - position.z) * share;
    _rig->SetPosition(position);
}

}  // namespace game
