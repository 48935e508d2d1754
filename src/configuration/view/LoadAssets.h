#pragma once
#include "engine/core/TypeInfo.h"

namespace configuration {

// Loads the looks, templates and sounds that a described record names at any depth: for the moments in which
// a player waits anyway, so that nothing has to be read when it is first shown.
void LoadAssets(const void* value, const engine::TypeInfo& type);

template <class T>
void LoadAssets(const T& record) {
    LoadAssets(&record, engine::TypeOf<T>());
}

}  // namespace configuration
