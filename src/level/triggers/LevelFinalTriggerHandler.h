#pragma once
#include <optional>

#include "combat/traps/ITriggerHandler.h"
#include "engine/scene/ComponentTypes.h"
#include "framework/reactive/ReactiveProperty.h"

namespace game {

// The way out of a level, on an object with a trigger collider. Nothing happens there before Setup.
class LevelFinalTriggerHandler : public engine::Component, private ITriggerHandler {
public:
    using Checker = std::optional<framework::ReadOnlyProperty<bool>>;

    // Each callback runs once: the first at the first touch, the second as soon as the hero stands inside
    // while the checker, if any, is true.
    void Setup(engine::Action onPlayerEntered, engine::Action onCompleted, Checker checker);

protected:
    void OnCreated() override { _reports = ListenToTrigger(Owner(), *this); }

private:
    void OnTriggerEnter(engine::Collider& other) override { Touch(other); }
    void OnTriggerStay(engine::Collider& other) override { Touch(other); }
    void OnTriggerExit(engine::Collider&) override {}
    void Touch(const engine::Collider& other);

    engine::Action _onPlayerEntered, _onCompleted;
    Checker _checker;
    std::array<engine::Connection, 3> _reports;
};
COMPONENT(LevelFinalTriggerHandler)

}  // namespace game
