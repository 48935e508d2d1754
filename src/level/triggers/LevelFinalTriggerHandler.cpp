#include "level/triggers/LevelFinalTriggerHandler.h"

#include "engine/physics/Collider.h"
#include "hero/PlayerView.h"

namespace game {

void LevelFinalTriggerHandler::Setup(engine::Action onPlayerEntered, engine::Action onCompleted,
                                     Checker checker) {
    _onPlayerEntered = std::move(onPlayerEntered);
    _onCompleted = std::move(onCompleted);
    _checker = std::move(checker);
}

void LevelFinalTriggerHandler::Touch(const engine::Collider& other) {
    if (const auto entered = std::exchange(_onPlayerEntered, nullptr)) entered();
    if ((_checker && !_checker->Get()) || !_onCompleted || !other.Owner().GetComponent<PlayerView>()) return;
    std::exchange(_onCompleted, nullptr)();
}

}  // namespace game
