/*
 * Runs one enemy as a state machine whose states play coroutine steps. The arrival is followed by
 * a loop: a step that ends dispatches ExitEvent with its kind, and ChooseNext asks the sequence
 * what comes next and dispatches the event that opens it. Movement, attack, arrival and escape
 * share one step runner, which is stopped when their node finishes. Frost leaves a step for Freeze
 * and comes back through FreezeBroken and Exit, so the broken step is not resumed.
 */
#include "enemies/EnemyNodeFactory.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "enemies/EnemyCtx.h"
#include "enemies/EnemyEvents.h"
#include "enemies/EnemyHits.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"
#include "framework/fsm/FsmBuilder.h"
#include "run/IJourneyCtx.h"

namespace game {

using State = EnemyNodeFactory::StateId;
using framework::IFsmEventDispatcher;
using framework::Make;
using framework::NodeScope;

namespace {

constexpr float ShadowSize = 5;  // of his radius

// The scope that takes it as a child decides how long it stays. A hit radius of 0.4 with a
// VFXScale of 1 gives a shadow of 2.
std::shared_ptr<framework::IDisposable> StartShadow(EnemyCtx& enemy) {
    return enemy.LevelCtx().StartShadowBlobActivity(enemy.Pivot(),
                                                    ShadowSize * enemy.EnemyView()->VFXRadius());
}

}  // namespace

// BuildFsm runs before the members below exist, so it may only capture `this` in handlers and must
// not use them itself. The sequence needs both counts, so attacks and movements have to stay
// declared before it in the class.
EnemyNodeFactory::EnemyNodeFactory(EnemyCtx& enemy)
    : AFsmNodeFactory(enemy, BuildFsm()),
      _enemy(enemy),
      _attacks(enemy),
      _movements(enemy),
      _sequence(enemy.EnemyConfig().BehaviourSequence, _attacks.Count(), _movements.Count()),
      _escape(enemy),
      _steps(enemy.Game()) {}

std::shared_ptr<const framework::Fsm> EnemyNodeFactory::BuildFsm() {
    const auto arrive = [this](Fsm& fsm) { return OpenArrival(fsm); };
    const auto move = [this](Fsm& fsm, const MoveEvent& event) {
        return OpenStep(fsm, _movements.Run(event.Index), BehaviourSequenceAction::Movement);
    };
    const auto attack = [this](Fsm& fsm, const AttackEvent& event) {
        return OpenStep(fsm, _attacks.Run(event.Index), BehaviourSequenceAction::Attack);
    };
    // The empty kind makes ChooseNext start without a previous action once he has arrived
    // elsewhere.
    const auto vanish = [this](Fsm& fsm) {
        _enemy.OnVanished();
        return OpenStep(fsm, _escape.Run(), {});
    };
    const auto freeze = [this](Fsm& fsm) { return OpenFreeze(fsm); };
    const auto die = [this] { return OpenDead(); };
    const auto choose = [this](Fsm& fsm, const ExitEvent& event) { ChooseNext(fsm, event.From); };

    // Exit is only passed through: its handler dispatches the next move or attack at once. It has
    // no row for FreezeEvent, which is why OpenStep asks about frost itself.
    framework::FsmBuilder<State> table(State::Init);
    table.On<IdleEvent>(State::Init, State::Idle, arrive)
        .On<MoveEvent>(State::Exit, State::Movement, move)
        .On<AttackEvent>(State::Exit, State::Attack, attack)
        .On<FreezeBrokenEvent>(State::Freeze, State::FreezeBroken,
                               [](Fsm& fsm) { fsm.Dispatch(ExitEvent()); })
        .On<ExitEvent>(State::FreezeBroken, State::Exit, choose)
        .On<DeadEvent>(State::Exit, State::Dead, die)
        .On<DeadEvent>(State::Freeze, State::Dead, die)
        .On<DeadEvent>(State::FreezeBroken, State::Dead, die);
    // A frozen enemy can't vanish, nor can one who is vanishing already.
    for (const State state : {State::Idle, State::Movement, State::Attack}) {
        table.On<VanishEvent>(state, State::Vanished, vanish);
    }
    // These four states play steps, so each needs all three ways out. Dead has no row that leaves
    // it and is final.
    for (const State state : {State::Idle, State::Movement, State::Attack, State::Vanished}) {
        table.On<ExitEvent>(state, State::Exit, choose)
            .On<FreezeEvent>(state, State::Freeze, freeze)
            .On<DeadEvent>(state, State::Dead, die);
    }
    return table.ToFsm();
}

// The enemy gets the machine before the first event, because that event already starts his
// arrival.
void EnemyNodeFactory::OnCreateFsmNode(IFsmEventDispatcher& fsm) {
    _enemy.SetMachine(fsm);
    fsm.Dispatch(IdleEvent());
}

void EnemyNodeFactory::ChooseNext(Fsm& fsm, std::optional<BehaviourSequenceAction> previous) {
    const BehaviourSequence::Choice next = _sequence.GetNext(previous);
    if (next.Next == BehaviourSequenceAction::Attack) {
        fsm.Dispatch(AttackEvent(next.Index));
    } else {
        fsm.Dispatch(MoveEvent(next.Index));
    }
}

// For steps in which he can be fought. The order matters: he joins the fight, then frost is looked
// up, then the step starts.
EnemyNodeFactory::Scope EnemyNodeFactory::OpenStep(Fsm& fsm, Step step,
                                                   std::optional<BehaviourSequenceAction> kind) {
    _enemy.EnterFight();
    // No return follows: the step is still started, and its scope goes back to the machine, which
    // stops it when the node finishes.
    if (_enemy.IsFrozen()) fsm.Dispatch(FreezeEvent());  // it came between two steps
    return StartStep(fsm, std::move(step), kind);
}

// The step can end in two ways. If it runs out, ExitEvent carries `kind` on to ChooseNext; if
// frost, death or vanishing leaves the node first, OnFinish stops it.
EnemyNodeFactory::Scope EnemyNodeFactory::StartStep(Fsm& fsm, Step step,
                                                    std::optional<BehaviourSequenceAction> kind) {
    const auto scope = Make<NodeScope>()->AddChild(StartShadow(_enemy))->OnFinish([this] { _steps.Stop(); });
    _steps.Start(std::move(step), ExitEvent::DefaultDispatcher(fsm, kind));
    return scope;
}

// Freeze and Thaw are a pair: whatever ends the node, OnFinish thaws the figure, so death too
// finds it thawed. The achievement counts each entry into this state, even one that is left at
// once.
EnemyNodeFactory::Scope EnemyNodeFactory::OpenFreeze(Fsm& fsm) {
    _enemy.EnterFight();
    if (!_enemy.IsFrozen()) fsm.Dispatch(FreezeBrokenEvent());  // he has thawed in the same moment
    _enemy.Figure().Freeze();
    _enemy.LevelCtx().JourneyCtx().IncrementAchievementCounter(CoreAchievementCounter::Freeze);
    return Make<NodeScope>()->OnFinish([this] { _enemy.Figure().Thaw(); });
}

EnemyNodeFactory::Scope EnemyNodeFactory::OpenDead() {
    _enemy.StartDeadAct();
    const auto& tags = _enemy.EnemyConfig().Tags;
    const bool isBoss =
        std::find(tags.begin(), tags.end(), configuration::AdditionalDamageTarget::Boss) != tags.end();
    return Make<NodeScope>()
        ->AddChild(StartShadow(_enemy))
        ->AddChild(_enemy.LevelCtx().StartShakeCameraActivity(isBoss ? CameraShakeSource::BossKilled
                                                                     : CameraShakeSource::EnemyKilled));
}

// ---- how he arrives ----

EnemyNodeFactory::Scope EnemyNodeFactory::OpenArrival(Fsm& fsm) {
    // Nobody hits him before he lands.
    if (const auto& place = _enemy.GetSettings().LandsAt) return StartStep(fsm, FlyIn(*place), {});
    // This way he enters the fight at once and frost is checked. The flight goes past OpenStep, so
    // both wait until his next step.
    return OpenStep(fsm, Arrive(), {});
}

// `place` is taken by value, so the coroutine keeps its own copy while it waits.
Step EnemyNodeFactory::FlyIn(glm::vec3 place) {
    constexpr float Velocity = 3.6f, Height = 1.7f;  // metres (per second)
    _enemy.Heading().UpdateDirection(place);
    Moment landed;
    // The callback refers to `landed`, so `flying` must be declared after it and thus go first
    // when the step is stopped in the air. The flag of the callback is ignored: however the jump
    // ends, he counts as landed.
    const While flying(_enemy.LevelCtx().StartTrajectoryJumpActivity(_enemy.EnemyView()->CharacterController,
                                                                     place, Velocity, Height,
                                                                     [&landed](bool) { landed.Reach(); }));
    co_await landed;
    _enemy.LevelCtx().SpawnVisualEffect("landing", {.Position = place});
    _enemy.Hits().StartBounceActivity();
}

Step EnemyNodeFactory::Arrive() {
    if (!_enemy.GetSettings().SpawnedAtLevelStarted) {
        co_await SpreadOut();
        co_return;
    }
    // Without a hero he keeps the direction he has.
    if (const auto& hero = _enemy.LevelCtx().PlayerPivotRefComp().Val) {
        _enemy.Heading().UpdateDirection(hero->Position());
    }
    co_await Wait(_enemy.Game().GameConfig().Logic().Constants.MobSpawnDelaySec);
}

// Makes room for others who come at the same place.
Step EnemyNodeFactory::SpreadOut() {
    constexpr int Tries = 10;
    constexpr float FirstStep = 0.5f, ShortWay = 1;  // metres
    const auto& rules = _enemy.Game().GameConfig().Logic().Constants;
    const float speedDistance = rules.SpreadAfterSpawnDistance;
    // Besides skipping a walk too short to matter, this keeps the divisor of the speed below above
    // zero.
    if (speedDistance <= FirstStep) {
        co_await Wait(rules.SpreadAfterSpawnDuration);
        co_return;
    }
    const auto pivot = _enemy.Pivot();
    const auto mask = configuration::Constants::Layers::GetEnemyObstacleMaskByType(_enemy.EnemyConfig().Type);
    float distance = speedDistance, step = FirstStep;
    glm::vec3 way{0};
    // Eleven directions are tried, numbers 0 to 10. The first free one ends the loop; if the last
    // is blocked too, it is kept with the short way.
    for (int i = 0; i <= Tries; ++i) {
        const float turn = engine::Platform::Current().Random->Range(0.0f, glm::two_pi<float>());
        way = {std::cos(turn), 0, std::sin(turn)};
        engine::RaycastHit hit;
        const glm::vec3 from = pivot->Position() + glm::vec3(0, _enemy.EnemyView()->ObstacleCheckHeight, 0);
        if (!engine::Physics::Get().Raycast({from, way, speedDistance, mask}, hit)) break;
        if (i < Tries) continue;
        distance = ShortWay;
        step = 0;  // he would stand in the wall
    }
    pivot->SetPosition(pivot->Position() + way * step);
    pivot->SetForward(way);
    const auto direction = std::make_shared<DirectionComp>(DirectionComp{{way.x, way.z}});
    const auto speed = std::make_shared<SpeedComp>(speedDistance / (distance - FirstStep));
    // He walks only while `moving` lives, so the wait below sets how long.
    const While moving(_enemy.LevelCtx().StartCharacterMoveAct(_enemy.EnemyView()->CharacterController,
                                                               direction, speed, false, -1));
    co_await Wait(rules.SpreadAfterSpawnDuration);
}

}  // namespace game
