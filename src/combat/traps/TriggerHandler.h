#pragma once
#include <memory>

#include "combat/traps/ITriggerHandler.h"
#include "engine/scene/ComponentTypes.h"

namespace game {

// On an object with a trigger collider, which must be there first. Whoever runs the level gives it a handler;
// without one nothing happens.
class TriggerHandler : public engine::Component, private ITriggerHandler {
public:
    bool Damage = false;  // whoever stands in it is hurt

    void SetTriggerHandler(std::shared_ptr<ITriggerHandler> handler) { _triggerHandler = std::move(handler); }

protected:
    void OnCreated() override { _reports = ListenToTrigger(Owner(), *this); }
    void OnDestroyed() override { _triggerHandler = nullptr; }

private:
    void OnTriggerEnter(engine::Collider& other) override {
        Forward(&ITriggerHandler::OnTriggerEnter, other);
    }
    void OnTriggerStay(engine::Collider& other) override { Forward(&ITriggerHandler::OnTriggerStay, other); }
    void OnTriggerExit(engine::Collider& other) override { Forward(&ITriggerHandler::OnTriggerExit, other); }
    void Forward(void (ITriggerHandler::*report)(engine::Collider&), engine::Collider& other) {
        if (const auto handler = _triggerHandler) (*handler.*report)(other);  // it may replace itself
    }

    std::shared_ptr<ITriggerHandler> _triggerHandler;
    std::array<engine::Connection, 3> _reports;
};
COMPONENT(TriggerHandler, Damage)

}  // namespace game
