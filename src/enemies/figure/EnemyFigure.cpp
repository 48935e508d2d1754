#include "enemies/figure/EnemyFigure.h"

#include "framework/scene/AnimatorExtensions.h"

namespace game {
namespace {

using engine::AnimatorId;

const AnimatorId Move("Move"), Die("Die"), Hit("Hit"), TriggerInterrupt("TriggerInterrupt"),
    TriggerCast("TriggerCast"), TriggerAttackStart("TriggerAttackStart"),
    TriggerAttackStop("TriggerAttackStop"), TriggerJumpStart("TriggerJumpStart"),
    TriggerJumpStop("TriggerJumpStop"), AnimationIndex("AnimationIndex"), CastSpeed("CastSpeed"),
    AttackSpeed("AttackSpeed"), JumpSpeed("JumpSpeed"), MovementSpeed("MovementSpeed"), DieSpeed("DieSpeed");

}  // namespace

EnemyFigure::EnemyFigure(const EnemyView& view, framework::IDisposeProvider& owner)
    : _animator(view.Animator) {
    const auto length = [&](const char* clip) {
        return framework::GetAnimationLength(_animator.Get(), clip);
    };
    _attacks[0] = {length("attack1_start"), length("attack1_loop"), length("attack1_end")};
    _attacks[1] = {length("attack2_start"), length("attack2_loop"), length("attack2_end")};
    _leap = length("leap_loop");
    if (!_animator) return;

    const auto& settings = view.AnimationSettings;
    _animator->SetFloat(DieSpeed, settings.DieSpeed);
    _animator->SetFloat(MovementSpeed, settings.MovementSpeed);
    _animator->SetFloat(JumpSpeed, settings.JumpSpeed);
    auto& receiver = _animator->Owner().GetOrAddComponent<AnimationEventReceiver>();
    receiver.Setup(settings.NormalizedAttackTime, settings.HitAllowed);
    receiver.Attack.Subscribe(owner, [this] {
        if (_onStrike) _onStrike();
    });
    receiver.AttackFinished.Subscribe(owner, [this] { Tell(_onFinished); });
    receiver.JumpStarted.Subscribe(owner, [this] { Tell(_onJumpStarted); });
    receiver.JumpCompleted.Subscribe(owner, [this] { Tell(_onJumpCompleted); });
    receiver.Dead.Subscribe(owner, [this] { Tell(_onGone); });
}

void EnemyFigure::Tell(Action& listener) {
    if (const Action told = std::exchange(listener, nullptr)) told();
}

void EnemyFigure::Flinch() {
    if (_animator) _animator->SetTrigger(Hit);
}

// ---- attacks ----

void EnemyFigure::StartCast(int attack, float speed) {
    if (!_animator) return;
    _animator->SetInt(AnimationIndex, attack);
    _animator->SetFloat(CastSpeed, speed);
    _animator->ResetTrigger(TriggerAttackStop);
    _animator->ResetTrigger(TriggerAttackStart);
    _animator->SetTrigger(TriggerCast);
}

void EnemyFigure::StartAttack(int attack, float speed, Action onStrike, Action onFinished) {
    _onStrike = std::move(onStrike);
    _onFinished = std::move(onFinished);
    if (!_animator) return;
    _animator->SetInt(AnimationIndex, attack);
    _animator->SetFloat(AttackSpeed, speed);
    _animator->ResetTrigger(TriggerAttackStop);
    _animator->SetTrigger(TriggerAttackStart);
}

void EnemyFigure::StopAttack() {
    if (_animator) _animator->SetTrigger(TriggerAttackStop);
}

void EnemyFigure::EndAttack() {
    _onStrike = _onFinished = nullptr;
    if (!_animator) return;
    _animator->SetFloat(AttackSpeed, 1);
    _animator->SetTrigger(TriggerAttackStop);
}

// ---- jumps ----

void EnemyFigure::StartJump(Action next) {
    if (!_animator) return next();
    _onJumpStarted = std::move(next);
    _animator->ResetTrigger(TriggerJumpStop);
    _animator->SetFloat(JumpSpeed, 1);
    _animator->SetTrigger(TriggerJumpStart);
}

void EnemyFigure::Fly(float duration) {
    if (_animator) _animator->SetFloat(JumpSpeed, _leap / duration);
}

void EnemyFigure::Land(Action next) {
    if (!_animator) return next();
    _onJumpCompleted = std::move(next);
    _animator->ResetTrigger(TriggerJumpStart);
    _animator->SetTrigger(TriggerJumpStop);
}

void EnemyFigure::EndJump() {
    _onJumpStarted = _onJumpCompleted = nullptr;
    if (!_animator) return;
    _animator->SetFloat(JumpSpeed, 1);
    _animator->ResetTrigger(TriggerJumpStart);
    _animator->ResetTrigger(TriggerJumpStop);
}

// ---- what others do to him ----

void EnemyFigure::Freeze() {
    if (_animator) _animator->SetEnabled(false);
}

void EnemyFigure::Thaw() {
    if (!_animator) return;
    _animator->SetEnabled(true);
    for (const AnimatorId trigger : {TriggerAttackStart, TriggerAttackStop, TriggerCast}) {
        _animator->ResetTrigger(trigger);
    }
    InterruptAnimations();
    _animator->SetBool(Move, false);
}

void EnemyFigure::InterruptAnimations() {
    if (_animator) _animator->SetTrigger(TriggerInterrupt);
}

void EnemyFigure::Die(Action onGone) {
    if (!_animator) return onGone();
    _onGone = std::move(onGone);
    _animator->ResetTrigger(TriggerInterrupt);
    _animator->SetTrigger(game::Die);
}

}  // namespace game
