#include "run/hits/HitHandler.h"

#include "engine/scene/ComponentTypes.h"

namespace game {

COMPONENT(HitHandler)

bool HitHandler::Hit(const HitInfo& info) { return _handler && _handler->OnHit(info); }

bool HitHandler::TryHeadShot(const HeadShotParameters& parameters) {
    return _handler && _handler->TryHeadShot(parameters);
}

}  // namespace game
