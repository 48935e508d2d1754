#pragma once
#include <vector>

#include "engine/core/RecycledMemory.h"
#include "engine/physics/Collider.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Somebody who flies over the others: nobody meets him, and no shot, until he lands.
class Airborne {
public:
    Airborne() = default;
    explicit Airborne(const engine::SceneObject& object);

    void Land() const;

private:
    std::vector<engine::Handle<engine::Collider>, engine::RecycledMemory<engine::Handle<engine::Collider>>>
        _colliders;  // switched off on the way
};

}  // namespace game
