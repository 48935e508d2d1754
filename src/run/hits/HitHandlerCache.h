#pragma once
#include "run/hits/ColliderCache.h"
#include "run/hits/HitHandler.h"

namespace game {

// Finds who is hit by touching a collider, his own or one of his additional hit boxes. One for each level.
class HitHandlerCache {
public:
    // Null when the collider belongs to nobody who can be hit.
    HitHandler* GetHitHandler(const engine::Collider& collider);

private:
    ColliderCache<HitHandler> _handlers;
};

}  // namespace game
