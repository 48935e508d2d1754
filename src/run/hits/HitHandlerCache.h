#pragma once
#include <cstdint>
#include <unordered_map>

#include "engine/scene/Handle.h"
#include "run/hits/HitHandler.h"

namespace engine {
class Collider;
}

namespace game {

// Finds who is hit by touching a collider, his own or one of his additional hit boxes. One for each level.
class HitHandlerCache {
public:
    // Null when the collider belongs to nobody who can be hit.
    HitHandler* GetHitHandler(const engine::Collider& collider);

private:
    std::unordered_map<std::int32_t, engine::Handle<HitHandler>> _byCollider;
};

}  // namespace game
