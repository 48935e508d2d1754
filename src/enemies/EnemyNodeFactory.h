#pragma once
#include "enemies/BehaviourSequence.h"
#include "enemies/attacks/EnemyAttacks.h"
#include "enemies/movements/EnemyMovements.h"
#include "enemies/movements/Escape.h"
#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/nodes/ANodeScope.h"

namespace game {

// What an enemy does: he arrives, then moves and attacks by turns, or in the order of his row. Frost
// interrupts him, death ends it.
class EnemyNodeFactory final : public framework::AFsmNodeFactory {
public:
    enum class StateId { Init, Idle, Exit, Movement, Attack, Freeze, FreezeBroken, Dead, Vanished };

    explicit EnemyNodeFactory(EnemyCtx& enemy);

protected:
    void OnCreateFsmNode(framework::IFsmEventDispatcher& fsm) override;

private:
    using Fsm = framework::IFsmEventDispatcher;
    using Scope = framework::ANodeScope::Ptr;

    std::shared_ptr<const framework::Fsm> BuildFsm();
    Scope OpenStep(Fsm& fsm, Step step, std::optional<BehaviourSequenceAction> kind);
    Scope StartStep(Fsm& fsm, Step step, std::optional<BehaviourSequenceAction> kind);
    Scope OpenArrival(Fsm& fsm);
    Scope OpenFreeze(Fsm& fsm);
    Scope OpenDead();
    void ChooseNext(Fsm& fsm, std::optional<BehaviourSequenceAction> previous);

    Step Arrive();
    Step SpreadOut();
    Step FlyIn(glm::vec3 place);

    EnemyCtx& _enemy;
    EnemyAttacks _attacks;
    EnemyMovements _movements;
    BehaviourSequence _sequence;
    Escape _escape;
    StepRunner _steps;
};

}  // namespace game
