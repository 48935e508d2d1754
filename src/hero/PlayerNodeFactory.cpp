/*
 * Builds the hero's state machine and says what runs in each state. Every function named after a
 * state opens a scope of activities, and some of these are given a dispatcher through which they
 * later raise an event. MakeFsm lists which event leads from which state to which, and which scope
 * opens on arrival. An activity therefore never names the next state: it only reports, and the
 * table decides. The machine starts in Init, where only OnIdle leads on, and OnCreateFsmNode
 * raises it.
 */
#include "hero/PlayerNodeFactory.h"

#include "framework/nodes/ANodeScope.h"
#include "hero/PlayerCtx.h"

namespace game {
namespace {

using framework::IFsmEventDispatcher;
using framework::Make;
using framework::NodeScope;
using Scope = std::shared_ptr<framework::IDisposable>;
using State = PlayerStateId;

struct OnIdle : framework::AFsmEvent<OnIdle> {};
struct OnInputDir : framework::AFsmEvent<OnInputDir> {};
struct OnTargetFound : framework::AFsmEvent<OnTargetFound> {};
// Whatever else happens in the same frame.
struct OnDead : framework::AFsmEvent<OnDead> {
    OnDead() : AFsmEvent(framework::FsmEventPropagation::Exact, 1) {}
};

// Three ways lead out, one for each dispatcher handed over: the stick, a target, death. An event
// without a row from Idle in MakeFsm would have nowhere to go, so the two must be changed
// together.
Scope Idle(PlayerCtx& player, IFsmEventDispatcher& fsm) {
    return Make<NodeScope>()
        ->AddChild(player.StartShootingCooldownActivity())
        ->AddOp(player.StartInputIdleAct(OnInputDir::DefaultDispatcher(fsm)))
        ->AddOp(player.StartWaitForTargetAct(OnTargetFound::DefaultDispatcher(fsm)))
        ->AddChild(player.StartGroundingAct())
        ->AddChild(player.StartDeadWaitAct(OnDead::DefaultDispatcher(fsm)));
}

// Losing the target raises OnIdle, so the search for the next one begins again in Idle.
Scope Shoot(PlayerCtx& player, IFsmEventDispatcher& fsm) {
    return Make<NodeScope>()
        ->AddChild(player.StartShootingCooldownActivity())
        ->AddOp(player.StartInputIdleAct(OnInputDir::DefaultDispatcher(fsm)))
        ->AddOp(player.StartTrackTargetAct(OnIdle::DefaultDispatcher(fsm)))
        ->AddChild(player.StartPlayerLookAtTarget())
        ->AddChild(player.StartShootingAct())
        ->AddChild(player.StartGroundingAct())
        ->AddChild(player.StartDeadWaitAct(OnDead::DefaultDispatcher(fsm)));
}

// The target tracking gets an empty action because losing a target must not stop the run. MakeFsm
// has no way from Move to Shoot either: when the stick is let go, OnIdle leads to Idle, and only a
// target found there leads to Shoot.
Scope Move(PlayerCtx& player, IFsmEventDispatcher& fsm) {
    return Make<NodeScope>()
        ->AddChild(player.StartShootingCooldownActivity())
        ->AddOp(player.StartInputDirAct(OnIdle::DefaultDispatcher(fsm)))
        ->AddChild(player.StartPlayerMoveAct(true))
        ->AddChild(player.StartNavigationPointAct())
        ->AddOp(player.StartWalkEffectAct())
        ->AddChild(player.StartPlayerRunAnimAct())
        ->AddOp(player.StartTrackTargetAct([] {}))  // whom he will shoot at
        ->AddChild(player.StartGroundingAct())
        ->AddChild(player.PlayWalkSound())
        ->AddChild(player.StartDeadWaitAct(OnDead::DefaultDispatcher(fsm)));
}

// Neither the reload nor the wait for death is started here, and the sole way out is OnIdle from
// the wait for revival. The sound is played outside the scope, so it isn't among the scope's
// children.
Scope Dead(PlayerCtx& player, IFsmEventDispatcher& fsm) {
    player.PlayDeathSound();
    return Make<NodeScope>()
        ->AddChild(player.StartReviveWaitAct(OnIdle::DefaultDispatcher(fsm)))
        ->AddChild(player.StartDeadAnimation());
}

std::shared_ptr<const framework::Fsm> MakeFsm(PlayerCtx& player) {
    // Adapts a state function to the signature that the builder takes. `open` is copied, but the
    // player is held by reference and must outlive the machine.
    const auto opens = [&player](auto open) {
        return [&player, open](IFsmEventDispatcher& fsm) { return open(player, fsm); };
    };
    return framework::FsmBuilder(State::Init)
        .On<OnIdle>(State::Init, State::Idle, opens(Idle))

        .On<OnInputDir>(State::Idle, State::Move, opens(Move))
        .On<OnTargetFound>(State::Idle, State::Shoot, opens(Shoot))
        .On<OnDead>(State::Idle, State::Dead, opens(Dead))

        .On<OnInputDir>(State::Shoot, State::Move, opens(Move))
        .On<OnIdle>(State::Shoot, State::Idle, opens(Idle))
        .On<OnDead>(State::Shoot, State::Dead, opens(Dead))

        .On<OnIdle>(State::Move, State::Idle, opens(Idle))
        .On<OnDead>(State::Move, State::Dead, opens(Dead))

        .On<OnIdle>(State::Dead, State::Idle, opens(Idle))
        .ToFsm();
}

}  // namespace

PlayerNodeFactory::PlayerNodeFactory(PlayerCtx& player) : AFsmNodeFactory(player, MakeFsm(player)) {}

void PlayerNodeFactory::OnCreateFsmNode(IFsmEventDispatcher& fsm) { fsm.Dispatch(OnIdle()); }

}  // namespace game
