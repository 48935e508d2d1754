#pragma once
#include "configuration/rules/Enemies.h"
#include "enemies/steps/AEnemyBehaviour.h"
#include "run/stats/ValueComp.h"

namespace game {

// What an enemy's row says of one entry of its movements.
struct MovementParameters {
    float MovementTime = 0;  // seconds
    std::shared_ptr<const SpeedComp> MovementSpeed;
};

// A way to move. Derive from it, say what one step is, and list the class in Archetypes.h.
class AMovement : public AEnemyBehaviour {
public:
    using Row = configuration::EnemiesTable::Movement;

    AMovement(EnemyCtx& enemy, const Row& row, MovementParameters parameters)
        : AEnemyBehaviour(enemy), _row(row), _parameters(std::move(parameters)) {}

    virtual Step Run() = 0;

protected:
    const Row& Configuration() const { return _row; }
    const MovementParameters& Parameters() const { return _parameters; }

    // Goes wherever his heading says, and looks there.
    Activity StartCharacterMoveAct() const;
    Activity StartMoveForwardAnimAct() const;
    // Straight on to the next obstacle, at most that many seconds.
    Step WalkToObstacle(float longest) const;

private:
    const Row& _row;
    MovementParameters _parameters;
};

}  // namespace game
