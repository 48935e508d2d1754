#include "combat/movement/Airborne.h"

namespace game {

Airborne::Airborne(const engine::SceneObject& object) {
    std::vector<engine::Collider*, engine::RecycledMemory<engine::Collider*>> found;
    object.GetComponentsInChildren(found, true);
    for (engine::Collider* collider : found) {
        if (!collider->Enabled()) continue;  // and shall stay so
        collider->SetEnabled(false);
        _colliders.emplace_back(collider);
    }
}

void Airborne::Land() const {
    for (const auto& collider : _colliders) {
        if (collider) collider->SetEnabled(true);
    }
}

}  // namespace game
