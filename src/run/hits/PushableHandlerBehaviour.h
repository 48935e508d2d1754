#pragma once
#include <glm/vec3.hpp>

#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"
#include "framework/lifetime/Lent.h"

namespace engine {
class Collider;
}

namespace game {

// Takes the pushes of somebody who can be pushed.
class IPushBackHandler : public virtual framework::IBaseDisposable {
public:
    // A factor of 1 is the push of a usual shot.
    virtual void OnPush(const glm::vec3& direction, float factor) = 0;
    // He has run into it. If it is the hero's, he strikes and is pushed away from it.
    virtual void OnControllerHit(const engine::Collider& collider) = 0;
};

// Beside the HitHandler of everybody who can be pushed. Found through PushableHandlerCache.
class PushableHandlerBehaviour final : public engine::Component {
public:
    void Push(const glm::vec3& direction, float power) {
        if (IPushBackHandler* handler = _handler.Get()) handler->OnPush(direction, power);
    }
    void SetHandler(framework::Lent<IPushBackHandler> handler) { _handler = handler; }

private:
    framework::Lent<IPushBackHandler> _handler;
};
COMPONENT(PushableHandlerBehaviour)

}  // namespace game
