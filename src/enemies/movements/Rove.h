#pragma once
#include "enemies/movements/AMovement.h"

namespace game {

// Bounces about the room.
class Rove final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;
};

}  // namespace game
