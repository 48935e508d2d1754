#include "engine/physics/Physics.h"

#include "engine/physics/Collider.h"

namespace engine {

Physics& Physics::Get() {
    // Never destroyed: colliders may still end after it would have been.
    static auto* physics = new Physics;
    return *physics;
}

Physics::Physics() {
    SetTriggerCallback([](TriggerPhase phase, Collider& trigger, Collider& other) {
        auto& signal = phase == TriggerPhase::Enter  ? trigger.Entered
                       : phase == TriggerPhase::Stay ? trigger.Stayed
                                                     : trigger.Exited;
        signal.Raise(other);
    });
}

void Physics::SyncTransforms() {
    // Backwards, because a collider that becomes a trigger ends contacts, and their listeners may take others
    // off the list.
    for (std::size_t i = _colliders.size(); i-- > 0;) {
        if (i < _colliders.size()) _colliders[i]->Sync();
    }
}

void Physics::Step() {
    SyncTransforms();
    StepTriggers();
}

}  // namespace engine
