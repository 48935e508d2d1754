#include "run/hits/HitHandler.h"

namespace game {

bool HitHandler::Hit(const HitInfo& info) { return _handler && _handler->OnHit(info); }

bool HitHandler::TryHeadShot(const HeadShotParameters& parameters) {
    return _handler && _handler->TryHeadShot(parameters);
}

void HitHandler::BulletLanded(const glm::mat4& bulletPivot) {
    if (_landed) _landed->OnBulletLanded(bulletPivot);
}

}  // namespace game
