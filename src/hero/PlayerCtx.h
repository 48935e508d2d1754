/*
 * Declares the hero as a node of the level, between the level and journey on one side and his
 * state machine on the other. Activities of different states work together through two shared
 * components: _direction is given to the stick, the movement and the navigation point, and _target
 * to the tracking and the turning. Most methods only start an activity and return it, so the
 * caller decides how long it lasts. The order of the fields matters, since later ones are built
 * from earlier ones.
 */
#pragma once
#include "combat/feedback/HpBarNodeFactory.h"
#include "combat/feedback/UIRectFollowNodeFactory.h"
#include "configuration/rules/ConstantsTable.h"
#include "hero/InvincibilitySys.h"
#include "hero/PlayerNodeFactory.h"
#include "hero/PlayerShooting.h"
#include "hero/PlayerView.h"
#include "hero/input/JoystickSys.h"
#include "hero/level_abilities/LevelAbilitiesSrv.h"
#include "hero/orbit/RotatingThings.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/DeathNovaBulletSys.h"
#include "hero/shots/PlayerBoomerangReturnBulletsSys.h"
#include "hero/shots/PlayerBulletsSys.h"
#include "hero/shots/ShotEffects.h"
#include "run/IPlayerCtx.h"

namespace game {

// The hero of one level. The level makes him when his figure stands in the room, and opens him in a scope of
// his own together with what he needs there: see LevelCtx::SpawnPlayer.
class PlayerCtx final : public framework::AFsmNodeCtx, public virtual IPlayerCtx {
public:
    // The view and its CharacterController must exist already, since the first initialisers read
    // through both.
    PlayerCtx(ILevelCtx& level, engine::Handle<game::PlayerView> view);

    // Keeps away what touches him.
    Operation StartPushEnemiesActivity();

    glm::vec3 OriginalScale() const override { return _originalScale; }
    ILevelCtx& LevelCtx() const override { return _level; }
    engine::Handle<game::PlayerView> PlayerView() const override { return _view; }

    std::shared_ptr<framework::Node> CreateHpBarNode() override;
    std::shared_ptr<framework::Node> CreateUIRectFollowNode() override;
    Activity StartCameraFollowAct() override;
    Activity StartHitHandlerAct(framework::Action onDead) override;
    std::shared_ptr<framework::IDisposable> StartDefaultGroundEffect() override;
    Activity StartPathTargetAct() override;

    Operation StartIterateEnemiesAroundActivity(float radius, OnHit action) override;
    Activity StartDamageSphereActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartRotatingSwordActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartRotatingShieldGuardActivity(const std::string& projectile, OnHit onHit) override;
    Activity StartInvincibilityStarActivity(float duration, float cooldown) override;
    void SpawnDeathNovaBullet(const glm::vec3& position, const glm::vec3& direction, float timeout,
                              float preciseDt, float damageFactor, float explodeRadius) override;

    // ---- for his states

    Operation StartInputIdleAct(framework::Action onDrag) {
        return _joystick->StartIdleActivity(std::move(onDrag));
    }
    Operation StartInputDirAct(framework::Action onRelease) {
        return _joystick->StartDragHandlerActivity(std::move(onRelease), _direction);
    }
    Activity StartPlayerMoveAct(bool lookForward);
    // Turns him towards what StartTrackTargetAct keeps in _target, so it needs that activity
    // beside it to follow anyone.
    Activity StartPlayerLookAtTarget() { return _level.StartCharacterLookAtAct(_pivot, _target); }
    Activity StartPlayerRunAnimAct();
    // onTargetLost: in each update that finds nobody.
    Operation StartTrackTargetAct(framework::Action onTargetLost) {
        return _level.StartTrackTargetAct(std::move(onTargetLost), _pivot, _target);
    }
    Operation StartWaitForTargetAct(framework::Action onTargetFound) {
        // _target isn't passed here, so this only reports that somebody was found; tracking has to
        // be started separately.
        return _level.StartWaitForTargetAct(std::move(onTargetFound));
    }
    std::shared_ptr<framework::IDisposable> StartShootingAct() { return _shooting.StartShootingAct(); }
    std::shared_ptr<framework::IDisposable> StartShootingCooldownActivity() {
        return _shooting.StartShootingCooldownActivity();
    }
    Operation StartWalkEffectAct();
    Activity StartNavigationPointAct();
    Operation StartGroundingAct() { return _level.StartGroundingAct(_view->CharacterController); }
    std::shared_ptr<framework::IDisposable> PlayWalkSound();
    framework::Subscription StartDeadWaitAct(framework::Action next) {
        return _dead.Subscribe(std::move(next));
    }
    // He can't be hit meanwhile.
    std::shared_ptr<framework::IDisposable> StartReviveWaitAct(framework::Action next);
    Activity StartDeadAnimation();
    void PlayDeathSound();

    // ---- for whoever watches the game

    engine::Handle<engine::SceneObject> Target() const { return _target->Val; }

protected:
    // The state machine asks here for its states, which _states makes for this hero.
    framework::AFsmNodeFactory& FsmNodeFactory() override { return _states; }
    void OnDispose() override;

private:
    void Update(float deltaTime);
    void SpawnShot();
    void OnHitHandled(const HitResult& result);
    void Flash();
    void OnAbilityAdded(configuration::PlayerAbilityId ability);
    void ListenToLevel();
    void PushNearest();
    const configuration::PlayerViewConfiguration& ViewConfig() const;
    const configuration::ConstantsTable& LogicalConfig() const;
    ARotatingThingSys::Orbit Orbit(float radius, float secondsPerTurn, bool clockwise) const;

    // Fields are initialised in this order. _journey has to precede whatever reads the
    // configuration, and _pivot whatever circles or follows him.
    ILevelCtx& _level;
    IJourneyCtx& _journey;
    engine::Handle<game::PlayerView> _view;
    // The object that carries the CharacterController, which need not be the view's own. Shots,
    // orbits and pushes start from it.
    engine::Handle<engine::SceneObject> _pivot;
    // Read once at construction, so later changes to the figure's scale don't show here.
    glm::vec3 _originalScale;

    std::shared_ptr<DirectionComp> _direction = std::make_shared<DirectionComp>();
    std::shared_ptr<PivotRefComp> _target = std::make_shared<PivotRefComp>();
    framework::Event<> _dead;
    // True during StartReviveWaitAct; the hit handler asks for it through a callback.
    bool _hitHandlerDisabled = false;
    // As of the last handled hit. Healing alone doesn't update it.
    bool _isLow = false;  // his health
    // The pending end of the hurt colour, replaced by each new flash.
    Operation _flash;

    framework::Ref<JoystickSys> _joystick;
    ShotEffects _shotEffects;
    PlayerShooting _shooting;

    // In the order in which they run.
    BulletAbilitiesSrv _bulletAbilities;
    // Built from _bulletAbilities and _shotEffects, so it has to stay below both.
    PlayerBulletsSys _bullets;
    SphereAbilitySys _spheres;
    RotatingSwordAbilitySys _swords;
    RotatingShieldGuardSys _shields;
    DeathNovaBulletSys _novas;
    PlayerBoomerangReturnBulletsSys _returning;
    InvincibilitySys _invincibility;

    // Gets this hero before the three fields below exist, so its constructor must not reach for
    // them.
    framework::Ref<LevelAbilitiesSrv> _levelAbilities;
    UIRectFollowNodeFactory _rectFollow;
    HpBarNodeFactory _hpBar;
    // Last, because it is given the whole hero and by then the other fields are complete.
    PlayerNodeFactory _states;
};

}  // namespace game
