#pragma once
#include "engine/core/Describe.h"
#include "engine/scene/Component.h"

namespace game {

// Turns its object round and round, also while the game is paused.
class Spin final : public engine::Component {
public:
    float Speed = 90;  // degrees a second, clockwise

private:
    void OnUpdate(float deltaTime) override;
};

DESCRIBE(Spin, Speed)

}  // namespace game
