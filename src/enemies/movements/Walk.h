#pragma once
#include "enemies/movements/AMovement.h"

namespace game {

// Strolls about and turns now and then.
class Walk final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;

private:
    Step Stroll();
};

// Goes after the hero until he is near. Whoever is near already may step back first, for a run-up.
class WalkToPlayer final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;

private:
    bool IsNear() const;
    std::shared_ptr<framework::IDisposable> StartForwardPlayerAct();
};

// Never stops; turns towards the hero at each obstacle.
class ForwardWalk final : public AMovement {
public:
    using AMovement::AMovement;
    Step Run() override;
};

}  // namespace game
