#pragma once
#include "engine/scene/Component.h"
#include "engine/scene/ComponentTypes.h"

namespace game {

// Turns its object round and round, also while the game is paused.
class Spin final : public engine::Component {
public:
    float Speed = 90;  // degrees a second, clockwise

private:
    void OnUpdate(float deltaTime) override;
};

COMPONENT(Spin, Speed)

}  // namespace game
