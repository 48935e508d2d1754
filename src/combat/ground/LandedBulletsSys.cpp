#include "combat/ground/LandedBulletsSys.h"

#include "configuration/constants/Layers.h"

namespace game {

LandedBulletsSys::LandedBulletsSys(const configuration::LookAsset& bullet, const engine::Material& material,
                                   float timeout)
    : _bullets(bullet, material, configuration::Constants::Layers::LayerTransparent), _timeout(timeout) {}

EndingActivity LandedBulletsSys::Land(const glm::mat4& pivot, engine::Handle<engine::SceneObject> parent) {
    if (_activities.Count() >= MAX_BULLETS_COUNT - 1) return nullptr;
    const bool isAttached{parent};
    return _activities.Start({pivot, _timeout, parent, isAttached});
}

void LandedBulletsSys::OnUpdate(float deltaTime) {
    _activities.Visit([&](LandedBullet& bullet) {
        bullet.timeout -= deltaTime;
        if (bullet.timeout <= 0) return false;
        if (!bullet.isAttached) {
            _bullets.Places.push_back(bullet.pivot);
        } else if (bullet.parent->ActiveInHierarchy()) {
            _bullets.Places.push_back(bullet.parent->LocalToWorld() * bullet.pivot);
        }
        return true;
    });
    _bullets.Draw();
}

}  // namespace game
