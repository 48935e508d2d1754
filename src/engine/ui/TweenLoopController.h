#pragma once
#include <vector>

#include "engine/scene/SceneObject.h"

namespace engine {

class TweenAnimation;

// Plays the TweenAnimations of its object again from time to time, a few times in a row: a badge that hops.
class TweenLoopController final : public Component {
public:
    float BigCycleInterval = 5;        // seconds before each series
    std::int32_t SmallCycleLoops = 3;  // plays in a series
    float SmallCycleInterval = 0.2f;   // seconds between them, after the longest animation has ended

private:
    void OnCreated() override;
    void OnEnabled() override;
    void OnUpdate(float deltaTime) override;

    std::vector<TweenAnimation*> _animations;
    float _longest = 0, _wait = 0;  // seconds
    std::int32_t _played = 0;       // in this series
};

}  // namespace engine
