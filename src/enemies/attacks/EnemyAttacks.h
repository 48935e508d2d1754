#pragma once
#include "enemies/attacks/AAttack.h"

namespace game {

// All attacks of an enemy, in the order of his row.
class EnemyAttacks {
public:
    // Throws for an attack whose archetype nobody knows.
    explicit EnemyAttacks(EnemyCtx& enemy);

    std::size_t Count() const { return _attacks.size(); }
    // Where the row names none, he waits as long as it would take.
    Step Run(std::size_t index);

private:
    std::unique_ptr<AAttack> Make(std::size_t index);
    AttackParameters ReadParameters(std::size_t index) const;
    Step WaitInstead(std::size_t index);

    EnemyCtx& _enemy;
    std::vector<std::unique_ptr<AAttack>> _attacks;  // null: none
};

}  // namespace game
