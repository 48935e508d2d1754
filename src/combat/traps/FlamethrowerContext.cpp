/*
 * Runs a trap as a cycle of two states: an idle wait with a warning effect near its end, and an
 * attack that switches the animation on and spawns one projectile. The state machine enters them
 * through OpenIdle() and OpenAttack(), and the timers in the returned scope dispatch the event
 * that leads to the other state. Once the level is cleared, the idle state no longer warns or
 * leads to an attack.
 */
#include "combat/traps/FlamethrowerContext.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "configuration/rules/RowKey.h"
#include "engine/core/Log.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/nodes/ANodeScope.h"
#include "run/IJourneyCtx.h"
#include "run/stats/SimpleDamageSources.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float WarningTime = 0.7f;  // before the fire comes, seconds

}  // namespace

// The transitions hold the trap by reference, which is sound because this factory is a member of
// that trap.
FlamethrowerContext::FlamethrowerNodeFactory::FlamethrowerNodeFactory(FlamethrowerContext& trap)
    : AFsmNodeFactory(
          trap,
          framework::FsmBuilder(StateId::Init)
              .On<Idle>(StateId::Init, StateId::Idle, [&trap](auto& fsm) { return trap.OpenIdle(fsm); })
              .On<Attack>(StateId::Init, StateId::Attack, [&trap](auto& fsm) { return trap.OpenAttack(fsm); })
              .On<Attack>(StateId::Idle, StateId::Attack, [&trap](auto& fsm) { return trap.OpenAttack(fsm); })
              .On<Idle>(StateId::Attack, StateId::Idle, [&trap](auto& fsm) { return trap.OpenIdle(fsm); })
              .ToFsm()) {}

FlamethrowerContext::FlamethrowerContext(ILevelCtx& level, engine::Handle<FlamethrowerView> view)
    : AFsmNodeCtx(level),
      _level(level),
      _view(view),
      _damageRange(std::make_shared<ConstantDamageRangeSource>(level.LevelConfig().FlamethrowerDamage)),
      _nodeFactory(*this) {
    // Only a flag is set here, and the idle callbacks read it. An attack that is under way still
    // switches its animation off and goes back to idle.
    level.DisposeOnLevelCleared().AddDisposable(framework::Make<framework::DeferredDisposable>(
        framework::Bound(this, [this] { _levelCleared = true; })));
}

std::shared_ptr<framework::IDisposable> FlamethrowerContext::OpenIdle(framework::IFsmEventDispatcher& fsm) {
    auto& game = _level.JourneyCtx().GameCtx();
    const float duration = game.GameConfig().Logic().Constants.FlamethrowerDurationIdle;
    // With an idle time of 2 s the warning comes after 1.3 s and the attack after 2 s. If the idle
    // time is shorter than the warning time, max() makes the first wait 0 instead of negative.
    return framework::Make<framework::NodeScope>()
        ->AddOp(game.StartWaitAct([this] { Warn(); }, std::max(duration - WarningTime, 0.0f)))
        ->AddOp(game.StartWaitAct(
            [this, &fsm] {
                if (!_levelCleared) fsm.Dispatch(Attack());
            },
            duration));
}

void FlamethrowerContext::Warn() {
    if (_levelCleared) return;
    const auto& muzzle = _view->ProjectileSpawnPoint;
    _level.SpawnVisualEffect("jet_warning", {.Parent = muzzle, .Rotation = muzzle->Rotation(), .Scale = 4});
}

std::shared_ptr<framework::IDisposable> FlamethrowerContext::OpenAttack(framework::IFsmEventDispatcher& fsm) {
    auto& game = _level.JourneyCtx().GameCtx();
    _view->Animator->SetFloat(std::string_view(_view->AttackSpeedAnimationName), _view->AttackAnimationSpeed);
    // The parameter stays set for the whole attack, until the timer below clears it.
    _view->Animator->SetBool(std::string_view(_view->AttackAnimationName), true);
    Shoot();
    return framework::Make<framework::NodeScope>()->AddOp(game.StartWaitAct(
        [this, &fsm] {
            _view->Animator->SetBool(std::string_view(_view->AttackAnimationName), false);
            fsm.Dispatch(Idle());
        },
        game.GameConfig().Logic().Constants.FlamethrowerDurationAttack));
}

void FlamethrowerContext::Shoot() {
    const auto& rules = _level.JourneyCtx().GameCtx().GameConfig().Logic();
    ProjectileSpawn shot;
    shot.Behaviour = rules.Projectiles.Behaviours.Find(configuration::RowKey(_view->ProjectileBehaviour));
    if (!shot.Behaviour) {
        // Shoot() runs in each cycle, so the error is logged once for a behaviour and not at every
        // attack. Without a projectile the animation and the timing go on as usual.
        if (_level.EnsureOnce("flamethrower " + _view->ProjectileBehaviour)) {
            engine::Log::Error("A flamethrower shoots unknown projectiles: " + _view->ProjectileBehaviour);
        }
        return;
    }
    const auto& muzzle = *_view->ProjectileSpawnPoint;
    shot.From = shot.ShooterPosition = muzzle.Position();
    // The shot goes along the muzzle's forward direction; the hero's position plays no part.
    shot.To = shot.From + muzzle.Forward();
    shot.Damage = _damageRange;
    shot.TargetMask = configuration::Constants::Layers::MaskPlayer;
    shot.View = _view->ProjectileView;
    // The same constant ends the attack state, so the projectile is given the same time as the
    // animation.
    shot.Duration = rules.Constants.FlamethrowerDurationAttack;
    _level.SpawnProjectile(std::move(shot));
}

}  // namespace game
