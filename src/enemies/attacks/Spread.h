#pragma once
#include "enemies/attacks/AAttack.h"

namespace game {

// A fan of shots towards the hero, perhaps several one after the other.
class Spread final : public AAttack {
public:
    using AAttack::AAttack;

private:
    // What stays the same for all waves.
    struct Fan {
        ProjectileSpawn shot;  // the one at the middle
        const Row* row;
        const EnemyRow* enemy;
        std::int32_t count;
    };

    Step Attack(float duration) override;
    void Strike() override;
    static void Fire(ILevelCtx& level, IGameCtx& game, const Fan& fan, std::int32_t waves);
};

}  // namespace game
