/*
 * Times the shots by the speed of the attack clip. One value, _cooldown, links the parts: the
 * pulse lowers it, StartShootingAct turns what is left of it into the speed up to the first shot,
 * and OnAttack fills it again. The shot itself is fired by the clip's event, not by the cooldown
 * reaching zero.
 */
#include "hero/PlayerShooting.h"

#include "configuration/GameConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/lifetime/Make.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float ReloadStep = 0.01f;       // seconds; what is left of one is lost when his state changes
constexpr float ShortestCooldown = 0.1f;  // between two shots

// Takes the first clip with "attack" in its name, in lower case. A missing controller ends in the
// same error as a missing clip.
float AttackLength(const engine::Animator& animator) {
    if (const auto* controller = animator.Controller()) {
        for (const auto& clip : controller->Clips()) {
            if (clip.name.find("attack") != std::string::npos) return clip.length;
        }
    }
    throw engine::GameError("The hero's animator has no clip for attacks");
}

}  // namespace

PlayerShooting::PlayerShooting(ILevelCtx& level, const PlayerView& player, framework::Action shoot)
    : _level(level),
      _player(player),
      _shoot(std::move(shoot)),
      _clipLength(AttackLength(*player.Animator)),
      _cooldown(level.JourneyCtx().PlayerAttackSpeed()->Value()) {
    const auto& view = level.JourneyCtx().GameCtx().GameConfig().View().Player;
    _shooting = engine::AnimatorId(view.ShootingAnimId);
    _shootingSpeed = engine::AnimatorId(view.ShootingSpeedAnimId);
}

// Stops at 0, so waiting longer saves up nothing. The pulse holds `this` and must end before this
// object does.
std::shared_ptr<framework::IDisposable> PlayerShooting::StartShootingCooldownActivity() {
    return _level.JourneyCtx().GameCtx().StartPulseAct(
        framework::Action([this] { _cooldown = std::max(0.0f, _cooldown - ReloadStep); }), ReloadStep);
}

std::shared_ptr<framework::IDisposable> PlayerShooting::StartShootingAct() {
    const auto& rules = _level.JourneyCtx().GameCtx().GameConfig().Logic().Constants;
    // Keeps the division below from giving a huge speed when the weapon is almost reloaded. With a
    // shot point of 0.5, a clip of 1 second and 0.8 seconds left, the speed is 1.25, and the point
    // is reached after 0.4 seconds.
    _cooldown = std::max(_cooldown, rules.PlayerMinShootingCooldown);
    // The first shot comes after half of what is left to reload.
    _player.Animator->SetFloat(_shootingSpeed, 2 * _player.AttackNormalizedPoint * _clipLength / _cooldown);

    auto shooting = framework::Make<framework::CompositeDisposable>();
    framework::Subscribe(_player.Animator->Event, *shooting, [this](const std::string& event) {
        if (event == PlayerView::ShotEvent) OnAttack();
    });
    shooting->AddDisposable(_level.StartAnimatorBoolPropAct(_player.Animator, _shooting));
    return shooting;
}

void PlayerShooting::OnAttack() {
    _shoot();
    // Read anew for each shot, so a changed attack speed counts from the next one.
    _cooldown = _level.JourneyCtx().PlayerAttackSpeed()->Value();
    // One whole clip now fills one cooldown: 1 second of clip and 0.5 of cooldown give speed 2.
    // The lower bound guards the division.
    _player.Animator->SetFloat(_shootingSpeed, _clipLength / std::max(_cooldown, ShortestCooldown));
}

}  // namespace game
