#pragma once
#include <utility>

#include "combat/traps/ITriggerHandler.h"

namespace game {

// Runs its callback once, whoever touches the trigger first while the checker, if any, is true.
class LevelTrigger : public ITriggerHandler {
public:
    explicit LevelTrigger(engine::Action onTriggered, engine::Callback<bool()> checker = {})
        : _onTriggered(std::move(onTriggered)), _checker(std::move(checker)) {}

    void OnTriggerEnter(engine::Collider&) override { Run(); }
    void OnTriggerStay(engine::Collider&) override { Run(); }
    void OnTriggerExit(engine::Collider&) override {}

private:
    void Run() {
        if (_checker && !_checker()) return;
        if (const auto run = std::exchange(_onTriggered, nullptr)) run();
    }

    engine::Action _onTriggered;
    engine::Callback<bool()> _checker;
};

}  // namespace game
