/*
 * Passes an owner's finished entries to the deferred release and prunes its list before it grows.
 */
#include "framework/lifetime/Owned.h"

#include "engine/core/DeferredRelease.h"

namespace framework {

void Owned::Release() { engine::DeferredRelease::Get().Keep(std::move(_object)); }

void DropSpent(OwnedList& owned) {
    if (owned.size() < 16 || owned.size() != owned.capacity()) return;
    std::erase_if(owned, [](const Owned& child) { return child.IsSpent(); });
    // At capacity 16, 9 survivors double it to 32 and 8 leave it, so the next scan is at least 8
    // additions away.
    if (owned.size() * 2 > owned.capacity()) owned.reserve(owned.capacity() * 2);
}

}  // namespace framework
