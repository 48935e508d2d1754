#pragma once
#include "enemies/movements/AMovement.h"

namespace game {

// All movements of an enemy, in the order of his row.
class EnemyMovements {
public:
    // Throws for a movement that the rules don't have, or whose archetype nobody knows.
    explicit EnemyMovements(EnemyCtx& enemy);

    std::size_t Count() const { return _movements.size(); }
    // Where the row names none, he stands as long as it would take.
    Step Run(std::size_t index);

private:
    std::unique_ptr<AMovement> Make(std::size_t index);
    Step StandInstead(std::size_t index);

    EnemyCtx& _enemy;
    std::vector<std::unique_ptr<AMovement>> _movements;  // null: none
};

}  // namespace game
