/*
 * Runs a pet as a small state machine that alternates between moving and attacking. Creating the
 * node dispatches Idle, whose handler at once dispatches Movement, so the pet starts by running.
 * From then on each state starts one operation in a scope, and its completion dispatches the event
 * that leads to the other state.
 */
#include "hero/pets/PetNodeFactory.h"

#include "framework/nodes/ANodeScope.h"
#include "hero/pets/PetContext.h"

namespace game {
namespace {

using framework::IFsmEventDispatcher;
using framework::OperationBuilder;
using State = PetNodeFactory::StateId;

struct Idle : framework::AFsmEvent<Idle> {};
struct Attack : framework::AFsmEvent<Attack> {};
struct Movement : framework::AFsmEvent<Movement> {};

// Completion leads back to Movement. AttacksPerPhase of 3 gives three passes of check and attack;
// 0 or less still gives one.
std::shared_ptr<framework::IDisposable> StartAttacks(PetContext& pet, IFsmEventDispatcher& fsm) {
    const auto attack = pet.MakeAttackOperation();
    return framework::Make<framework::NodeScope>()->StartOperation(
        OperationBuilder::Complex()
            .Add([&pet, &fsm] {
                // Checked before each attack, so a hero who has moved away cuts the phase short.
                if (!pet.IsNearPlayer()) fsm.Dispatch(Movement());
            })
            .Add(attack)
            .Loop(std::max(1, pet.Configuration().AttacksPerPhase)),
        Movement::DefaultDispatcher(fsm));
}

std::shared_ptr<framework::IDisposable> StartMovement(PetContext& pet, IFsmEventDispatcher& fsm) {
    return framework::Make<framework::NodeScope>()->StartOperation(pet.MoveToCloseRadius(),
                                                                   Attack::DefaultDispatcher(fsm));
}

// The handlers keep a reference to the pet, which must outlive the machine.
std::shared_ptr<const framework::Fsm> MakeFsm(PetContext& pet) {
    const auto run = [&pet](IFsmEventDispatcher& fsm) { return StartMovement(pet, fsm); };
    return framework::FsmBuilder(State::Init)
        .On<Idle>(State::Init, State::Idle, [](IFsmEventDispatcher& fsm) { fsm.Dispatch(Movement()); })
        .On<Movement>(State::Idle, State::Movement, run)
        .On<Attack>(State::Movement, State::Attack,
                    [&pet](IFsmEventDispatcher& fsm) { return StartAttacks(pet, fsm); })
        .On<Movement>(State::Attack, State::Movement, run)
        .ToFsm();
}

}  // namespace

PetNodeFactory::PetNodeFactory(PetContext& pet) : AFsmNodeFactory(pet, MakeFsm(pet)) {}

void PetNodeFactory::OnCreateFsmNode(IFsmEventDispatcher& fsm) { fsm.Dispatch(Idle()); }

}  // namespace game
