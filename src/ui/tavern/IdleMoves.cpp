/*
 * Counts time up to Cooldown, then plays one of the movements, drawn by weight.
 */
#include "ui/tavern/IdleMoves.h"

#include "engine/scene/SceneObject.h"
#include "framework/random/WeightedCollection.h"

namespace game {

void IdleMove::Play() {
    auto& animation = *Owner().GetComponent<engine::TweenAnimation>();
    // Kept from the first call, so Speed divides the same number again: 3 at Speed 2 gives 1.5
    // each time, not 0.75 on the second.
    if (_duration == 0) _duration = animation.Duration;
    animation.Duration = _duration / Speed;
    animation.Restart();
}

void IdleMoves::OnUpdate(float deltaTime) {
    _timer += deltaTime;
    if (_timer < Cooldown) return;
    _timer = 0;
    framework::WeightedCollection<engine::Handle<IdleMove>> moves;
    for (const auto& move : Moves) moves.Add(move, move->Weight);
    if (const auto move = moves.PeekRandom(_random)) move->Play();
}

}  // namespace game
