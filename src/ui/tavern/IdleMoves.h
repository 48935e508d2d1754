#pragma once
#include "engine/core/IRandom.h"
#include "engine/scene/ComponentTypes.h"
#include "engine/scene/HandleInfo.h"
#include "engine/ui/TweenAnimation.h"

namespace game {

// Somebody who stands around: every few seconds one of these movements, by chance.
class IdleMoves final : public engine::Component {
public:
    std::vector<engine::Handle<engine::TweenAnimation>> Moves;
    float Cooldown = 2.5f;  // seconds between two of them

private:
    void OnUpdate(float deltaTime) override;

    engine::Random _random{engine::Random::NewSeed()};
    float _timer = 0;
};
COMPONENT(IdleMoves, Moves, Cooldown)

}  // namespace game
