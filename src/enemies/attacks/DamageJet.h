#pragma once
#include "enemies/attacks/AAttack.h"

namespace game {

// Breathes a long stream straight ahead, when the hero is near enough.
class DamageJet final : public AAttack {
public:
    using AAttack::AAttack;

private:
    Step Attack(float duration) override;
    void Strike() override;
    AttackLane Lane() const override;
    float Reach() const;  // from his muzzle, metres

    Activity _jet;
    float _jetDuration = 0;
};

}  // namespace game
