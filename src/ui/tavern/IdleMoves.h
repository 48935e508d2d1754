#pragma once
#include "engine/core/IRandom.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/TweenAnimation.h"

namespace game {

// One of the movements of somebody who stands around: that of the animation beside it.
class IdleMove final : public engine::Component {
public:
    float Weight = 1;  // how often it is chosen, against the others
    float Speed = 1;

    void Play();

private:
    float _duration = 0;  // of the animation as it is written
};
COMPONENT(IdleMove, Weight, Speed)

// Somebody who stands around: every few seconds one of these movements, by chance.
class IdleMoves final : public engine::Component {
public:
    std::vector<engine::Handle<IdleMove>> Moves;
    float Cooldown = 2.5f;  // seconds between two of them
    float Waited = 0;       // of them, when he appears: the first movement comes sooner

private:
    void OnStart() override { _timer = Waited; }
    void OnUpdate(float deltaTime) override;

    engine::Random _random{engine::Random::NewSeed()};
    float _timer = 0;
};
COMPONENT(IdleMoves, Moves, Cooldown, Waited)

}  // namespace game
