#pragma once
#include <array>

#include "engine/core/Signal.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Collider;
}

namespace game {

// Is told what walks into, stays in (each physics step) and leaves a trigger.
class ITriggerHandler {
public:
    virtual ~ITriggerHandler() = default;

    virtual void OnTriggerEnter(engine::Collider& other) = 0;
    virtual void OnTriggerStay(engine::Collider& other) = 0;
    virtual void OnTriggerExit(engine::Collider& other) = 0;
};

// Hands the reports of an object's own collider on to `handler`, as long as the result is kept.
std::array<engine::Connection, 3> ListenToTrigger(const engine::SceneObject& object,
                                                  ITriggerHandler& handler);

}  // namespace game
