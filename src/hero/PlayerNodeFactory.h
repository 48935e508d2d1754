#pragma once
#include "framework/fsm/AFsmNodeFactory.h"

namespace game {

class PlayerCtx;

enum class PlayerStateId { Init, Idle, Move, Shoot, Dead };

// What the hero does: he runs while the stick is held, else he shoots when there is somebody to shoot at.
class PlayerNodeFactory final : public framework::AFsmNodeFactory {
public:
    explicit PlayerNodeFactory(PlayerCtx& player);

protected:
    void OnCreateFsmNode(framework::IFsmEventDispatcher& fsm) override;
};

}  // namespace game
