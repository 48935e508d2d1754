#pragma once
#include <vector>

#include "engine/core/Callback.h"
#include "engine/core/TypeInfo.h"

namespace configuration {

// Each loads one thing, so that nothing has to be read when it is first shown.
using AssetLoads = std::vector<engine::Callback<void()>>;

// Adds those of the looks, templates and sounds that a described record names at any depth. It must outlive
// them.
void ListAssets(const void* value, const engine::TypeInfo& type, AssetLoads& loads);

template <class T>
void ListAssets(const T& record, AssetLoads& loads) {
    ListAssets(&record, engine::TypeOf<T>(), loads);
}

}  // namespace configuration
