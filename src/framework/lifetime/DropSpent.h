#pragma once
#include <memory>
#include <vector>

#include "framework/lifetime/IDisposable.h"

namespace framework {

// Before an owner's list would grow: forgets what has ended by itself, so that a long-lived owner of many
// short subscriptions stays small. Amortised constant cost per addition.
inline void DropSpent(std::vector<std::shared_ptr<IDisposable>>& owned) {
    if (owned.size() < 16 || owned.size() != owned.capacity()) return;
    std::erase_if(owned, [](auto& child) { return child && child->IsSpent(); });
    if (owned.size() * 2 > owned.capacity()) owned.reserve(owned.capacity() * 2);
}

}  // namespace framework
