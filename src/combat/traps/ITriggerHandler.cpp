/*
 * Connects the three signals of an object's collider to the matching methods of a handler, and
 * throws if there is no collider.
 */
#include "combat/traps/ITriggerHandler.h"

#include "engine/core/GameError.h"
#include "engine/physics/Collider.h"

namespace game {

std::array<engine::Connection, 3> ListenToTrigger(const engine::SceneObject& object,
                                                  ITriggerHandler& handler) {
    auto* collider = object.GetComponent<engine::Collider>();
    if (!collider)
        throw engine::GameError("The trigger \"" + object.Name() + "\" needs a collider before it");
    // The lambdas hold the handler by reference, so it must live at least as long as these
    // connections.
    return {
        collider->Entered.Connect([&](engine::Collider& other) { handler.OnTriggerEnter(other); }),
        collider->Stayed.Connect([&](engine::Collider& other) { handler.OnTriggerStay(other); }),
        collider->Exited.Connect([&](engine::Collider& other) { handler.OnTriggerExit(other); }),
    };
}

}  // namespace game
