/*
 * Builds and runs the hero of a level. The constructor ties his systems, hit boxes and level
 * events together, and Update then drives the systems in a fixed order. A shot goes from
 * PlayerShooting to SpawnShot, through the bullet abilities, which turn one plain bullet into a
 * list, and on to the bullet system. Damage arrives through the callbacks set in
 * StartHitHandlerAct, which lead to OnHitHandled or raise _dead. What he publishes in the level's
 * shared reference components is taken back in OnDispose.
 */
#include "hero/PlayerCtx.h"

#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Constants.h"
#include "configuration/constants/Layers.h"
#include "configuration/view/AudioConfiguration.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/lifetime/SubscribeTimes.h"
#include "framework/nodes/ANodeScope.h"
#include "run/hits/HitHandlerProxy.h"
#include "run/hits/PushableHandlerCache.h"
#include "run/level/ILevelHud.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"
#include "services/IRootCtx.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr float AbilitiesDelay = 0.5f;             // real seconds until abilities act
constexpr float PulsePeriod = 0.1f;                // seconds
constexpr float PushRadius = 0.75f;                // metres
constexpr std::int32_t TutorialLeastHealth = 175;  // where the first level helps
constexpr float TutorialHelp = 400;
constexpr float OverlayIntensity = 0.02f;
constexpr float LowHealth = 0.3f;       // of all: he hears when it falls below
constexpr float AfterTheBlow = 0.25f;   // seconds: that one is heard first
constexpr float FlashDuration = 0.15f;  // seconds
const glm::vec4 HurtColour(1, 0.25f, 0.2f, 0.75f);
constexpr float ShotRange = 30;      // metres: to the far end of any room
constexpr float ReturnLifetime = 2;  // seconds, should it never catch up with him
constexpr const char* AppearQueue = "PLAYER";

// The level's own; it lives as long as the level does.
std::shared_ptr<RectTransformRefComp> RectOf(ILevelCtx& level) {
    // This is shared_ptr's aliasing constructor: the result points at a member but shares
    // ownership with what Self returns, so the member is never deleted on its own.
    return {framework::Self(&level), &level.PlayerRectTransformRefComp()};
}

}  // namespace

PlayerCtx::PlayerCtx(ILevelCtx& level, engine::Handle<game::PlayerView> view)
    : AFsmNodeCtx(level),
      _level(level),
      _journey(level.JourneyCtx()),
      _view(view),
      _pivot(&view->CharacterController->Owner()),
      _originalScale(view->Owner().LocalScale()),
      _joystick(Add(framework::Make<JoystickSys>(level.Hud().JoystickView(), level.JourneyCtx().Stick()))),
      _shotEffects(level, *view),
      _shooting(level, *view, [this] { SpawnShot(); }),
      _bulletAbilities(level,
                       [this](const BulletAct& bullet, float damageFactor) {
                           // _returning is declared after _bulletAbilities and doesn't exist yet
                           // when this callback is made, so it must not run before construction
                           // ends. A callback is needed because _returning in turn takes
                           // _bulletAbilities as an argument.
                           _returning.CreateBoomerangReturnBullet(bullet.Pos, ReturnLifetime, damageFactor,
                                                                  bullet.ViewName);
                       }),
      _bullets(level, _bulletAbilities, _shotEffects),
      _spheres(level,
               Orbit(LogicalConfig().DamageSphereOrbitRadius, LogicalConfig().DamageSphereFrequency, true),
               LogicalConfig().DamageSphereDamageRadius, LogicalConfig().DamageSphereScale),
      _swords(level,
              Orbit(LogicalConfig().RotatingSwordOrbitRadius, LogicalConfig().RotatingSwordFrequency, false),
              LogicalConfig().RotatingSwordWidth, LogicalConfig().RotatingSwordLength),
      _shields(
          level,
          Orbit(LogicalConfig().RotatingShieldOrbitRadius, LogicalConfig().RotatingShieldFrequency, true),
          LogicalConfig().RotatingShieldScale, level.PlayerShieldsGuardRefComp()),
      _novas(level, LogicalConfig().DeathNovaBulletSpeed,
             _journey.GameCtx().GameConfig().View().Projectiles.GetInstancedView(
                 ViewConfig().DeathNovaProjectileView)),
      _returning(level, _pivot, _bulletAbilities, _shotEffects),
      _invincibility([this](float duration) { _level.StartPlayerShieldActivity(duration); }),
      _levelAbilities(Add(framework::Make<LevelAbilitiesSrv>(*this))),
      _rectFollow(level, view->HPBarPivot, RectOf(level)),
      _hpBar(level, true, MobGradeType::Common, static_cast<float>(ViewConfig().HpBarHeightOffset),
             RectOf(level), _journey.PlayerHp()),
      _states(*this) {
    // Published here for the level and set back to null in OnDispose.
    level.PlayerPivotRefComp().Val = _pivot;

    std::vector<HitHandlerProxy*> hitBoxes;
    view->Owner().GetComponentsInChildren(hitBoxes, true);
    for (HitHandlerProxy* hitBox : hitBoxes) {
        // All boxes get the same handler as their source, so it makes no difference which part of
        // the figure is struck.
        hitBox->AssignSource(view->HitHandler, nullptr);
        hitBox->Owner().SetLayerRecursively(Layers::LayerPlayerProxy);
    }

    _journey.GameCtx().RootCtx().OnUpdateEvent.Subscribe(*this,
                                                         [this](float deltaTime) { Update(deltaTime); });
    // An empty effect name in the configuration means that he appears without one.
    if (!ViewConfig().SpawnEffect.empty())
        level.SpawnVisualEffect(ViewConfig().SpawnEffect, {.Parent = _pivot});
    ListenToLevel();
}

void PlayerCtx::ListenToLevel() {
    _level.EnemyArrived.Subscribe(*this,
                                  [this](IAbilityTarget& enemy) { _levelAbilities->OnEnemyArrived(enemy); });
    _level.EnemyKilled.Subscribe(*this,
                                 [this](IAbilityTarget& enemy) { _levelAbilities->OnEnemyKilled(enemy); });
    _level.PlayerHitByEnemy.Subscribe(
        *this, [this](IAbilityTarget& enemy) { _levelAbilities->OnHitByEnemy(enemy); });
    // Only the first completion is passed on, even if the event is raised again.
    Add(framework::SubscribeTimes(1, _level.LevelCompleted, [this] { _levelAbilities->OnLevelCompleted(); }));
    Add(_journey.GameCtx().StartRealtimeWaitAct(
        [this] {
            // Subscribed only after the delay, so an ability added in the first half second
            // doesn't reach OnAbilityAdded. It comes before OnLevelStarted, so one that is added
            // during that call does.
            _journey.AbilityAdded.Subscribe(
                *this, [this](configuration::PlayerAbilityId ability) { OnAbilityAdded(ability); });
            _levelAbilities->OnLevelStarted();
        },
        AbilitiesDelay));
}

void PlayerCtx::OnDispose() {
    // The direction and the level's reference components can still be held by others when he is
    // gone, so they are emptied: no movement, no shields, nothing to follow.
    _direction->Val = {0, 0};
    _level.PlayerShieldsGuardRefComp().Shields.clear();
    _level.PlayerRectTransformRefComp().Value = nullptr;
    _level.PlayerPivotRefComp().Val = nullptr;
    // These systems are plain members, not handed to Add like _joystick and _levelAbilities, so
    // they are disposed by hand. A new system needs a line here and one in Update.
    _bullets.Dispose();
    _spheres.Dispose();
    _swords.Dispose();
    _shields.Dispose();
    _novas.Dispose();
    _returning.Dispose();
    _invincibility.Dispose();
}

void PlayerCtx::Update(float deltaTime) {
    _shotEffects.OnUpdate(deltaTime);
    // Bullets run before _returning, so a return bullet created while they update is already there
    // when _returning has its turn.
    _bullets.OnUpdate(deltaTime);
    _spheres.OnUpdate(deltaTime);
    _swords.OnUpdate(deltaTime);
    _shields.OnUpdate(deltaTime);
    _novas.OnUpdate(deltaTime);
    _returning.OnUpdate(deltaTime);
    _invincibility.OnUpdate(deltaTime);
}

const configuration::PlayerViewConfiguration& PlayerCtx::ViewConfig() const {
    return _journey.GameCtx().GameConfig().View().Player;
}
const configuration::ConstantsTable& PlayerCtx::LogicalConfig() const {
    return _journey.GameCtx().GameConfig().Logic().Constants;
}

ARotatingThingSys::Orbit PlayerCtx::Orbit(float radius, float secondsPerTurn, bool clockwise) const {
    // The constructor calls this while fields are still being initialised, so it may use only
    // those declared before _spheres: here _pivot, and _journey through ViewConfig. The constants
    // named Frequency arrive as seconds per turn, so a larger value means a slower orbit.
    return {_pivot, radius, secondsPerTurn, ViewConfig().RotatingThingsHeight, clockwise};
}

// ---- what the level opens with him

std::shared_ptr<framework::Node> PlayerCtx::CreateHpBarNode() { return _hpBar.CreateNode(nullptr); }
std::shared_ptr<framework::Node> PlayerCtx::CreateUIRectFollowNode() {
    return _rectFollow.CreateNode(nullptr);
}
Activity PlayerCtx::StartCameraFollowAct() { return _level.StartCameraFollowAct(_pivot); }
Activity PlayerCtx::StartPathTargetAct() { return _level.StartPathTargetAct(_pivot); }

std::shared_ptr<framework::IDisposable> PlayerCtx::StartDefaultGroundEffect() {
    // Without a configured effect the result is null, which the caller has to accept.
    if (ViewConfig().DefaultGroundEffect.empty()) return nullptr;
    return _level.StartVisualEffectActivity(ViewConfig().DefaultGroundEffect, {.Parent = &_view->Owner()});
}

Activity PlayerCtx::StartHitHandlerAct(framework::Action onDead) {
    HitHandlerSettings settings;
    settings.Period = LogicalConfig().PlayerDamageDt;
    settings.HitHandler = _view->HitHandler;
    settings.Health = _journey.PlayerHp();
    settings.Evasion = _journey.PlayerEvasion();
    settings.DamageReduction = _journey.PlayerDamageReduction();
    settings.IgnoreHeadShots = true;
    settings.OnHitHandled = [this](const HitResult& result) { OnHitHandled(result); };
    // The opener's onDead runs first and _dead is raised after it, so the states that wait through
    // StartDeadWaitAct react second.
    settings.OnDead = [this, onDead] {
        if (onDead) onDead();
        _dead.Raise();
    };
    settings.IgnoreDamage = _journey.PlayerIgnoreDamageComp();
    settings.LastChance = LogicalConfig().PlayerLastChance;
    // A callback instead of a value, so that the flag changed by StartReviveWaitAct also counts
    // for a hit handler that is already running.
    settings.Disabled = [this] { return _hitHandlerDisabled; };
    return _level.StartHitHandlerAct(std::move(settings));
}

void PlayerCtx::OnHitHandled(const HitResult& result) {
    // Health of exactly 175 still gets the help. It comes before the low-health check, which reads
    // his health afresh, so a heal that acts at once can keep the warning from sounding.
    if (_level.IsTutorial() && _journey.PlayerHp()->Hp() <= TutorialLeastHealth) {
        _level.HealPlayer(TutorialHelp, HealingType::Angel);
    }
    // An evaded hit isn't reported as damage, but it still gets its own sound and the scrolling
    // text below.
    if (result.Type != HitResult::HitType::Evasion) _level.OnPlayerDamageReceived(result.Damage);
    // A hit of less than one point passes without overlay, flash or sound.
    if (result.Damage >= 1) {
        _level.ShowColorOverlay({1, 0, 0}, OverlayIntensity);
        Flash();
        _journey.GameCtx().Audio().PlaySound(_view->DamageReceivedSound);
    }
    AudioSystem& audio = _journey.GameCtx().Audio();
    if (result.Type == HitResult::HitType::Evasion)
        audio.PlaySound(&configuration::AudioConfiguration::Dodge);
    const auto& health = *_journey.PlayerHp();
    // A dead hero doesn't count as low, so the killing blow brings no warning. With a maximum of
    // 1000, 250 is low and 400 is not.
    const bool isLow =
        !health.Dead() && static_cast<float>(health.Hp()) < LowHealth * static_cast<float>(health.MaxHp());
    // exchange stores the new state and returns the old one, so the sound plays only on the step
    // from not low to low. Hits that leave 350, 280 and 200 of 1000 play it once, at 280.
    if (!std::exchange(_isLow, isLow) && isLow)
        audio.PlaySound(&configuration::AudioConfiguration::LowHealth, AfterTheBlow);
    _level.StartScrollingHitInfoAct(result, _level.PlayerRectTransformRefComp());
}

void PlayerCtx::Flash() {
    const auto renderer = _view->Renderer;
    if (!renderer) return;
    renderer->Surface.RimColour = HurtColour;
    // The earlier timer has to go first, or it would clear the colour too soon: with hits at 0 and
    // 0.1 s the flash would end at 0.15 s instead of 0.25 s.
    _flash.Dispose();
    _flash = Add(_journey.GameCtx().StartWaitAct(
        [renderer] {
            // The figure may be gone by the time the wait ends, so the handle is tested again.
            if (renderer) renderer->Surface.RimColour = glm::vec4(0);
        },
        FlashDuration));
}

Operation PlayerCtx::StartPushEnemiesActivity() {
    return _journey.GameCtx().StartPulseAct(framework::Action([this] { PushNearest(); }), PulsePeriod);
}

void PlayerCtx::PushNearest() {
    // There is room for one collider, so a pulse pushes at most one enemy even when several touch
    // him.
    engine::Collider* touched[1];
    if (!engine::Physics::Get().OverlapSphere(_pivot->Position(), PushRadius, Layers::MaskEnemyCollisions,
                                              touched)) {
        return;
    }
    auto* pushable = _level.PushableHandlerCache().GetPushableHandler(*touched[0]);
    if (!pushable) return;
    glm::vec3 way = pushable->Owner().Position() - _pivot->Position();
    way.y = 0;
    // The push is level with the floor. An enemy exactly on his spot has no direction to go, and
    // normalising zero would give NaN, so it is left alone.
    if (way != glm::vec3(0)) pushable->Push(glm::normalize(way), LogicalConfig().PushFactorMelee);
}

// ---- his states

Activity PlayerCtx::StartPlayerMoveAct(bool lookForward) {
    return _level.StartCharacterMoveAct(_view->CharacterController, _direction, _journey.PlayerSpeed(),
                                        lookForward, -1);
}
Activity PlayerCtx::StartPlayerRunAnimAct() {
    return _level.StartAnimatorBoolPropAct(_view->Animator, engine::AnimatorId(ViewConfig().MoveAnimId));
}
Activity PlayerCtx::StartDeadAnimation() {
    return _level.StartAnimatorBoolPropAct(_view->Animator, engine::AnimatorId(ViewConfig().DeadAnimId));
}
Activity PlayerCtx::StartNavigationPointAct() {
    return _level.StartNavigationPointAct(_view->HighlightPoint, ViewConfig().NavigationPointOffset,
                                          _direction);
}

Operation PlayerCtx::StartWalkEffectAct() {
    // Null when there is nothing to show or when the period would give the pulse no usable
    // interval.
    if (ViewConfig().DefaultWalkEffect.empty() || ViewConfig().WalkEffectPeriod <= 0) return nullptr;
    return _journey.GameCtx().StartPulseAct(
        framework::Action([this] {
            // Given a position and rotation instead of a parent, so the effect stays where he
            // stepped and doesn't move along with him.
            _level.SpawnVisualEffect(ViewConfig().DefaultWalkEffect,
                                     {.Position = _pivot->Position(), .Rotation = _pivot->Rotation()});
        }),
        ViewConfig().WalkEffectPeriod);
}

// Not while the room stands still.
std::shared_ptr<framework::IDisposable> PlayerCtx::PlayWalkSound() {
    // Two containers with different lives: walk is what the caller holds and carries the pause
    // subscription, while steps carries only the running loop. A pause can so silence the steps
    // without ending the subscription.
    const auto walk = framework::Make<framework::CompositeDisposable>();
    const auto steps = framework::Make<framework::CompositeDisposable>();
    walk->AddDisposable(steps);
    _level.Hud().Pause().Subscribe(
        *walk, [this, steps = framework::Ref<framework::CompositeDisposable>(steps)](bool standsStill) {
            AudioSystem& audio = _journey.GameCtx().Audio();
            // Ends a loop that may still be running before another is added, so that two never
            // sound together.
            steps->Dispose();
            if (!standsStill) steps->AddDisposable(audio.PlaySoundLooped(audio.Configuration().PlayerWalk));
        });
    return walk;
}
void PlayerCtx::PlayDeathSound() { _journey.GameCtx().Audio().PlaySound(_view->SoundDeath); }

std::shared_ptr<framework::IDisposable> PlayerCtx::StartReviveWaitAct(framework::Action next) {
    _hitHandlerDisabled = true;
    auto wait = framework::Make<framework::NodeScope>();
    // Tied to the end of the scope and not to the revival, so he can be hit again even when the
    // wait is ended without one.
    wait->OnFinish([this] { _hitHandlerDisabled = false; });
    _journey.PlayerRevived.Subscribe(*wait, std::move(next));
    return wait;
}

// ---- shots and abilities

void PlayerCtx::SpawnShot() {
    BulletSpawnInfo plain;
    plain.Position = _pivot->Position();
    // The height is a fixed world value, whatever the height of his pivot.
    plain.Position.y = LogicalConfig().PlayerBulletHeight;
    plain.Direction = _pivot->Forward();
    // Lifetime is range divided by speed: at 15 metres a second a bullet lives 2 seconds and
    // covers 30 metres. Speeds below 1 count as 1, which rules out a division by zero and limits
    // the lifetime to 30 seconds.
    plain.Timeout = ShotRange / std::max(1.0f, _journey.PlayerBulletsSpeed()->Value());
    plain.AngularSpeed = _journey.PlayerBulletAngularSpeed()->Value();
    const auto& shots = _bulletAbilities.MakeShot(plain);
    const auto& view = _shotEffects.GetInstancedProjectileView().Name;
    for (const BulletSpawnInfo& shot : shots) _bullets.CreateBullet(shot, view);
    // Called once with the whole list, not once for each bullet.
    _shotEffects.OnShot(shots);
}

void PlayerCtx::OnAbilityAdded(configuration::PlayerAbilityId ability) {
    // The ability itself comes first, then the display and the sound. The visual effect is last
    // because it is optional and the method may return before it.
    _levelAbilities->OnAbilityIncreased(ability);
    _level.Hud().OnAbilityIncreased(ability, _journey.Abilities().GetAbility(ability));
    _journey.GameCtx().Audio().PlaySound(&configuration::AudioConfiguration::AbilityGained);

    const auto* row = _journey.GameCtx().GameConfig().Logic().Abilities.AbilitiesLookup.Find(
        configuration::Constants::AbilityKey(ability));
    if (!row || (*row)->AppearVisualEffect.empty()) return;
    // Several taken in a row appear one after the other.
    Add(_level.QueueActivity(AppearQueue, [this, &look = **row]() -> EndingActivity {
        // look refers to the configuration's row and is no copy, so that row must still exist when
        // the queue gets to this entry.
        return _level.StartVisualEffectActivity(look.AppearVisualEffect, {.Parent = _pivot},
                                                look.AppearVisualEffectDuration);
    }));
}

Operation PlayerCtx::StartIterateEnemiesAroundActivity(float radius, OnHit action) {
    // The area is searched again in each pulse, so an enemy who stays inside gets the action about
    // ten times a second. An action that deals damage must allow for that.
    return _journey.GameCtx().StartPulseAct(framework::Action([this, radius, action = std::move(action)] {
                                                _level.IterateTargetsAround(_pivot->Position(), radius,
                                                                            Layers::MaskEnemy, action);
                                            }),
                                            PulsePeriod);
}
Activity PlayerCtx::StartDamageSphereActivity(const std::string& projectile, OnHit onHit) {
    return _spheres.StartActivity(projectile, std::move(onHit));
}
Activity PlayerCtx::StartRotatingSwordActivity(const std::string& projectile, OnHit onHit) {
    return _swords.StartActivity(projectile, std::move(onHit));
}
Activity PlayerCtx::StartRotatingShieldGuardActivity(const std::string& projectile, OnHit onHit) {
    return _shields.StartActivity(projectile, std::move(onHit));
}
Activity PlayerCtx::StartInvincibilityStarActivity(float duration, float cooldown) {
    return _invincibility.StartInvincibilityActivity(duration, cooldown);
}
void PlayerCtx::SpawnDeathNovaBullet(const glm::vec3& position, const glm::vec3& direction, float timeout,
                                     float preciseDt, float damageFactor, float explodeRadius) {
    // The inner braces fill the bullet's data by position, so their order has to match the fields
    // of that type.
    _novas.CreateDeathNovaBullet({position, direction, timeout, preciseDt, damageFactor}, explodeRadius);
}

}  // namespace game
