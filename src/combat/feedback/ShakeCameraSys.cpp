/*
 * Plays a shake whose length and strength depend on the source, and hands out a link to it. While
 * that link is alive, further requests get the same link whatever their source, so a weak shake
 * isn't replaced by a stronger one.
 */
#include "combat/feedback/ShakeCameraSys.h"

#include "configuration/rules/ConstantsTable.h"
#include "engine/tween/SceneTweens.h"

namespace game {

class ShakeCameraSys::ShakeAct final : public virtual framework::IActivity {
public:
    // Metres and degrees.
    void Start(engine::Handle<engine::SceneObject> camera, float seconds, float shift, float rotation) {
        _camera = camera;
        // The shift leaves the height alone, and the rotation is about z only.
        _shake = engine::Sequence()
                     .Append(engine::ShakePosition(*camera, seconds, {{shift, 0, shift}}))
                     .Join(engine::ShakeRotation(*camera, seconds, {{0, 0, rotation}}));
    }
    // The tween decides: when it has run out, the act counts as disposed without a call of
    // Dispose.
    bool IsDisposed() const override { return !_shake.IsActive(); }
    void Dispose() override {
        if (IsDisposed()) return;
        _shake.Kill();
        if (!_camera) return;
        // A shake that is killed halfway would leave the camera displaced and tilted. Zero and the
        // identity rotation are its rest pose below its parent.
        _camera->SetLocalPosition(glm::vec3(0));
        _camera->SetLocalRotation({1, 0, 0, 0});
    }

private:
    engine::Handle<engine::SceneObject> _camera;
    engine::Tween _shake;
};

ShakeCameraSys::ShakeCameraSys(engine::Handle<engine::SceneObject> camera,
                               const configuration::ConstantsTable& constants)
    : _camera(camera), _constants(constants), _pool(Add(framework::Make<framework::Pool<ShakeAct>>(0, 1))) {}

Activity ShakeCameraSys::StartShakeCameraActivity(CameraShakeSource source) {
    // Without a camera the stored link is returned, which is empty as long as no shake has
    // started.
    if (_activity || !_camera) return _activity;
    auto* act = IsDisposed() ? nullptr : _pool->GetFreeObject();
    if (!act) return nullptr;
    const auto& c = _constants;
    switch (source) {
        case CameraShakeSource::CriticalHit:
            act->Start(_camera, c.CameraShakeCriticalDuration, c.CameraShakeCriticalShift,
                       c.CameraShakeCriticalRotation);
            break;
        case CameraShakeSource::EnemyKilled:
            act->Start(_camera, c.CameraShakeKillDuration, c.CameraShakeKillShift, c.CameraShakeKillRotation);
            break;
        case CameraShakeSource::BossKilled:
            act->Start(_camera, c.CameraShakeKillBossDuration, c.CameraShakeKillBossShift,
                       c.CameraShakeKillBossRotation);
            break;
    }
    // Stored so that the next call can tell whether this shake is still under way.
    return _activity = Activity(act);
}

}  // namespace game
