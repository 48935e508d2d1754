#pragma once
#include "run/hits/ColliderCache.h"
#include "run/hits/PushableHandlerBehaviour.h"

namespace game {

// Finds who is pushed by touching a collider, his own or one of his additional hit boxes. One for each level.
class PushableHandlerCache {
public:
    // Null when the collider belongs to nobody who can be pushed.
    PushableHandlerBehaviour* GetPushableHandler(const engine::Collider& collider);

private:
    ColliderCache<PushableHandlerBehaviour> _handlers;
};

}  // namespace game
