#include "combat/ground/LandedBulletsSys.h"

#include "configuration/constants/Layers.h"

namespace game {

LandedBulletsSys::LandedBulletsSys(const configuration::LookAsset& bullet, const engine::Material& material,
                                   float timeout)
    : _bullets(bullet, material, configuration::Constants::Layers::LayerTransparent), _timeout(timeout) {}

EndingActivity LandedBulletsSys::StartLandedStaticBulletActivity(const glm::mat4& pivot) {
    return Land({.pivot = pivot});
}

EndingActivity LandedBulletsSys::StartLandedAttachedBulletActivity(engine::Handle<engine::SceneObject> parent,
                                                                   const glm::mat4& localPivot) {
    return Land({.pivot = localPivot, .parent = parent, .isAttached = true});
}

EndingActivity LandedBulletsSys::Land(LandedBullet bullet) {
    if (_activities.Count() >= MAX_BULLETS_COUNT - 1) return nullptr;
    bullet.timeout = _timeout;
    return _activities.Start(std::move(bullet));
}

void LandedBulletsSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](LandedBullet& bullet) {
        bullet.timeout -= deltaTime;
        if (bullet.timeout <= 0) return false;
        if (!bullet.isAttached) {
            _bullets.Places.push_back(bullet.pivot);
        } else if (bullet.parent) {
            _bullets.Places.push_back(bullet.parent->LocalToWorld() * bullet.pivot);
        }
        return true;
    });
    _bullets.Draw();
}

}  // namespace game
