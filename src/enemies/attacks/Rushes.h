#pragma once
#include "enemies/attacks/AAttack.h"

// Attacks with the whole body.
namespace game {

// Runs at the hero when he is near.
class Charge final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
    AttackLane Lane() const override;
    Activity StartChargeAtPlayerAct(float duration) const;
};

// Spins after the hero; whoever touches it is hurt.
class Whirlwind final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
};

}  // namespace game
