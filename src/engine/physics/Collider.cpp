/*
 * Keeps a collider's record in the physics world in step with the component, from enabling to
 * disabling.
 */
#include "engine/physics/Collider.h"

#include "engine/physics/Physics.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Collider::OnEnabled() {
    Physics& physics = Physics::Get();
    _kind = Kind();
    _body = physics.Add(this, Id(), _kind, Owner().Layer(), WorldShape());
    physics._colliders.push_back(this);
    _placed = true;
}

void Collider::OnDisabled() {
    Physics& physics = Physics::Get();
    // Off the list and no longer placed before Remove, because that raises Exited, whose listeners
    // must find this done.
    std::erase(physics._colliders, this);
    _placed = false;
    physics.Remove(_body);
}

void Collider::Sync() {
    Physics& physics = Physics::Get();
    // Triggers and other colliders are kept in different places, so a change of kind needs a new
    // record.
    if (_kind != Kind()) {
        physics.Remove(_body);
        _kind = Kind();
        _body = physics.Add(this, Id(), _kind, Owner().Layer(), WorldShape());
        return;
    }
    physics.SetLayer(_body, Owner().Layer());
    physics.SetShape(_body, WorldShape());
}

}  // namespace engine
