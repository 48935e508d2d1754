/*
 * Passes hits, head shots and landed shots on to the handlers lent at the moment; without one, the
 * first two report false.
 */
#include "run/hits/HitHandler.h"

#include "engine/scene/ComponentTypes.h"

namespace game {

COMPONENT(HitHandler)

bool HitHandler::Hit(const HitInfo& info) { return _handler && _handler->OnHit(info); }

bool HitHandler::TryHeadShot(const HeadShotParameters& parameters) {
    return _handler && _handler->TryHeadShot(parameters);
}

void HitHandler::BulletLanded(const glm::mat4& bulletPivot) {
    if (_landed) _landed->OnBulletLanded(bulletPivot);
}

}  // namespace game
