#pragma once
#include <utility>

#include "combat/traps/ITriggerHandler.h"

namespace game {

// Runs its callback once, whoever touches the trigger first.
class LevelTrigger : public ITriggerHandler {
public:
    explicit LevelTrigger(engine::Action onTriggered) : _onTriggered(std::move(onTriggered)) {}

    void OnTriggerEnter(engine::Collider&) override { Run(); }
    void OnTriggerStay(engine::Collider&) override { Run(); }
    void OnTriggerExit(engine::Collider&) override {}

private:
    void Run() {
        if (const auto run = std::exchange(_onTriggered, nullptr)) run();
    }

    engine::Action _onTriggered;
};

}  // namespace game
