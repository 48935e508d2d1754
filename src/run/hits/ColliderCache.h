#pragma once
#include <cstdint>
#include <unordered_map>

#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Remembers which component answers for a collider, so that each collider is searched once.
template <class T>
class ColliderCache {
public:
    // find(): a T* or null. Only what was found is kept.
    template <class F>
    T* Get(const engine::Collider& collider, F&& find) {
        const auto known = _found.find(collider.Id());
        if (known != _found.end() && known->second) return known->second.Get();
        T* const found = find();
        if (found) _found[collider.Id()] = found;
        return found;
    }

private:
    std::unordered_map<std::int32_t, engine::Handle<T>> _found;
};

}  // namespace game
