#include "run/hits/HitHandler.h"

namespace game {

bool HitHandler::Hit(const HitInfo& info) { return _handler && _handler->OnHit(info); }

bool HitHandler::TryHeadShot(const HeadShotParameters& parameters) {
    return _handler && _handler->TryHeadShot(parameters);
}

}  // namespace game
