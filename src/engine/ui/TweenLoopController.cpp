#include "engine/ui/TweenLoopController.h"

#include <algorithm>

#include "engine/ui/TweenAnimation.h"

namespace engine {

void TweenLoopController::OnCreated() {
    for (auto& component : Owner().Components()) {
        auto* animation = dynamic_cast<TweenAnimation*>(component.get());
        if (!animation) continue;
        _animations.push_back(animation);
        _longest = std::max(_longest, animation->Duration);
    }
    if (_animations.empty()) throw GameError("\"" + Owner().Name() + "\" has no TweenAnimation to play");
}

void TweenLoopController::OnEnabled() {
    _wait = BigCycleInterval;
    _played = 0;
}

void TweenLoopController::OnUpdate(float deltaTime) {
    _wait -= deltaTime;
    if (_wait > 0) return;
    for (auto* animation : _animations) animation->Restart();
    _wait += SmallCycleInterval + _longest;
    if (++_played < SmallCycleLoops) return;
    _played = 0;
    _wait += BigCycleInterval;
}

}  // namespace engine
