/*
 * Resolves a touched collider to whoever takes its hits or its pushes. The lambda runs only while
 * the cache holds no live answer, and a handler on the collider's own object wins over a proxy.
 */
#include "run/hits/HitHandlerCache.h"
#include "run/hits/HitHandlerProxy.h"
#include "run/hits/PushableHandlerCache.h"

namespace game {

HitHandler* HitHandlerCache::GetHitHandler(const engine::Collider& collider) {
    return _handlers.Get(collider, [&]() -> HitHandler* {
        if (auto* own = collider.Owner().GetComponent<HitHandler>()) return own;
        const auto* proxy = collider.Owner().GetComponent<HitHandlerProxy>();
        // Null until AssignSource has run; since null isn't remembered, a proxy assigned later is
        // still found.
        return proxy ? proxy->Source().Get() : nullptr;
    });
}

PushableHandlerBehaviour* PushableHandlerCache::GetPushableHandler(const engine::Collider& collider) {
    return _handlers.Get(collider, [&]() -> PushableHandlerBehaviour* {
        if (auto* own = collider.Owner().GetComponent<PushableHandlerBehaviour>()) return own;
        const auto* proxy = collider.Owner().GetComponent<HitHandlerProxy>();
        return proxy ? proxy->Pushable().Get() : nullptr;
    });
}

}  // namespace game
