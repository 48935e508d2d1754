/*
 * Runs one enemy from his arrival until he goes out. The constructor fills his health, prepares
 * the hit boxes and makes him a target; EnterFight starts the activities of the fight and
 * LeaveFight ends them. Freezing, vanishing and death reach the state machine as events:
 * TriggerDead just dispatches one, while StartDeadAct carries the death out. What he starts is
 * kept by how long it lasts: in _fight, in _disposeOnDeath, or in the node itself.
 */
#include "enemies/EnemyCtx.h"

#include <algorithm>

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "enemies/EnemyDrops.h"
#include "enemies/EnemyEvents.h"
#include "enemies/EnemyGrade.h"
#include "enemies/EnemyHits.h"
#include "engine/core/Log.h"
#include "engine/core/Numbers.h"
#include "engine/services/Platform.h"
#include "run/IJourneyCtx.h"
#include "run/hits/HitHandlerProxy.h"
#include "run/stats/SimpleDamageSources.h"
#include "services/AudioSystem.h"

namespace game {

using framework::Make;
namespace Layers = configuration::Constants::Layers;

namespace {

constexpr int InFront = 100;          // of the figures on the ground
constexpr float UsualRadius = 0.45f;  // metres; who is wider goes out with a larger puff

}  // namespace

// Members are built in the order of their declaration, not of this list, so _settings must be
// declared before _meleeDamage, which reads it. The parameter is moved from, which is why the body
// uses the member.
EnemyCtx::EnemyCtx(ILevelCtx& level, const Row& row, engine::Handle<game::EnemyView> view,
                   std::shared_ptr<framework::IDisposable> viewDisposable, Settings settings)
    : AFsmNodeCtx(level),
      _level(level),
      _game(level.JourneyCtx().GameCtx()),
      _row(row),
      _view(view),
      _pivot(&view->Owner()),
      _settings(std::move(settings)),
      _grade(PickGradeType(level.JourneyCtx().GameDifficulty(), row.HardModeWeight)),
      _meleeDamage(std::make_shared<SimpleDamageRangeSource>(row.MeleeDamage, _settings.DamageMultiplier)),
      _hpBars(level, false, _grade, view->HpBarHeightOffset, _rect, _health),
      _rectFollowers(level, view->HPBarPivot ? view->HPBarPivot : _pivot, _rect),
      _figure(*view, *this),
      _heading(*view, row.Type, level.PlayerPivotRefComp()),
      _machine(*this) {
    Add(std::move(viewDisposable));
    // Rounded up: an InitialHP of 15 with a multiplier of 1.5 is 22.5 and gives 23. The maximum is
    // set first because the health is then filled up to it.
    _health->SetMaxHp(engine::Ceiling(static_cast<float>(row.InitialHP) * _settings.HPMultiplier));
    _health->SetHp(_health->MaxHp());
    _heading.UpdateDirectionRandom();
    _hits = Add(Make<EnemyHits>(*this));
    _view->HitHandler->SetLandedBulletHitHandler(framework::Ref<ILandedBulletHitHandler>(this));
    PrepareHitBoxes();
    // Ends at death rather than with the node, so that abilities don't aim at him while his figure
    // is still dying.
    _disposeOnDeath.AddDisposable(level.StartAbilityTargetActivity(framework::Ref<IAbilityTarget>(this)));
    if (!row.IgnoreFreeze) {
        _disposeOnDeath.AddDisposable(level.StartFreezeTargetActivity(framework::Ref<IAbilityTarget>(this)));
    }
    Add(level.StartPushableAct(view->CharacterController, view->PushableHandler, row.PushableFactor,
                               [this] { MakeMeleeAttack(); }));
}

void EnemyCtx::PrepareHitBoxes() {
    _pivot->SetLayerRecursively(Layers::GetEnemyLayerByType(_row.Type));
    const bool isAbove =
        _row.Type == configuration::EnemyType::Ghost || _row.Type == configuration::EnemyType::Flying;
    if (isAbove && _view->Renderer) _view->Renderer->SortingOrder = InFront;
    // Comes before the search below, so that the view's own hit box is found with the others and
    // gets its source.
    if (_view->HitBox) _view->HitBox->Owner().GetOrAddComponent<HitHandlerProxy>();
    std::vector<HitHandlerProxy*> boxes;
    _pivot->GetComponentsInChildren(boxes, true);
    const float size = _level.JourneyCtx().WeaponHitBoxModifier();
    for (HitHandlerProxy* box : boxes) {
        box->AssignSource(_view->HitHandler, _view->PushableHandler);
        // Must follow the call that sets the layer of the whole figure, or that call would
        // overwrite the layer of the boxes.
        box->Owner().SetLayerRecursively(Layers::LayerEnemyProxy);
        const float most = box->ClampHitBoxModification;
        // The box's own limit holds if it is above zero: a size of 1.5 with a limit of 1.2 gives
        // 1.2, and with a limit of 0 it stays 1.5. A size of zero or less leaves the scale of the
        // box alone.
        if (size > 0) box->Owner().SetLocalScale(glm::vec3(most > 0 ? std::min(size, most) : size));
    }
}

std::string EnemyCtx::DebugId() const { return std::to_string(_view->Id()); }

std::shared_ptr<framework::Node> EnemyCtx::CreateHpBarNode() {
    auto node = _hpBars.CreateNode(nullptr);
    // The bar goes at death, before the enemy himself does.
    _disposeOnDeath.AddDisposable(node);
    return node;
}

std::shared_ptr<framework::Node> EnemyCtx::CreateUIRectFollowNode() {
    return _rectFollowers.CreateNode(nullptr);
}

void EnemyCtx::OnDispose() {
    LeaveFight();
    // The health bars and the followers were given the same _rect, so this empties it for them
    // too.
    _rect->Value = nullptr;
}

// ---- in the fight ----

void EnemyCtx::EnterFight() {
    // A second call during the fight would start the activities twice, and a dead enemy must not
    // come back to it.
    if (_isFighting || !_isAlive) return;
    _isFighting = true;
    // Makes the two callbacks for freezing and its end. The flag changes before the event goes
    // out, so a state that reacts to the event sees the new value.
    const auto tell = [this](bool frozen, const auto& event) {
        return framework::Bound(this, [this, frozen, event] {
            _isFrozen = frozen;
            if (_fsm) _fsm->Dispatch(event);
        });
    };
    constexpr float MeleePeriod = 0.1f;  // seconds
    _fight.AddDisposable(_level.MakeTargetFreezable(HitHandler(), tell(true, FreezeEvent()),
                                                    tell(false, FreezeBrokenEvent())));
    _fight.AddDisposable(_level.StartTargetAct(_pivot));
    _fight.AddDisposable(StartHitHandlerAct());
    // Contact hurts again and again, not just at the first touch: ten times a second the area
    // around him is tested.
    _fight.AddDisposable(_game.StartPulseAct([this] { MakeMeleeAttack(); }, MeleePeriod));
    _fight.AddDisposable(_level.StartGroundingAct(_view->CharacterController));
    // std::exchange gives the old value, so the arrival is raised the first time he enters the
    // fight and not when he returns to it.
    if (!std::exchange(_hasArrived, true)) _level.EnemyArrived.Raise(*this);
}

void EnemyCtx::LeaveFight() {
    // Falls before the activities end, so that a call to TriggerDead or Vanish made meanwhile does
    // nothing.
    _isFighting = false;
    _fight.Dispose();
}

Activity EnemyCtx::StartHitHandlerAct() {
    HitHandlerSettings settings;
    settings.HitHandler = HitHandler();
    settings.Health = _health;
    int kinds = 0;
    // Tags are joined as bits: values 1 and 4 would give 5, and he counts as both kinds.
    for (const auto tag : _row.Tags) kinds |= static_cast<int>(tag);
    settings.Kinds = static_cast<configuration::AdditionalDamageTarget>(kinds);
    settings.IgnoreHeadShots = _row.IgnoreHeadShots;
    settings.TargetRadius = _view->VFXRadius();
    settings.OnHitHandled = [this](const HitResult& result) { _hits->OnHitHandled(result); };
    settings.OnDead = [this] { TriggerDead(); };
    settings.OnCritDamage = [this] {
        _game.Audio().PlaySound(_game.GameConfig().View().Audio.Critical);
        _level.StartShakeCameraActivity(CameraShakeSource::CriticalHit);
    };
    return _level.StartHitHandlerAct(std::move(settings));
}

void EnemyCtx::MakeMeleeAttack() {
    // The pivot is raised by the height that the view gives. The mask limits the damage to the
    // player's layer, and the level is told of the hit through the callback.
    const glm::vec3 centre = _pivot->Position() + glm::vec3(0, _view->NearbyPlayerCheckHeight, 0);
    _level.MakeAreaDamage(centre, _view->MeleeRadius(), *_meleeDamage, 1, DamageType::Collision,
                          DamageElement::Physical, Layers::MaskPlayer,
                          [this](game::HitHandler&) { _level.OnPlayerHitByEnemy(*this); });
}

void EnemyCtx::SpawnChild(const std::string& enemy) {
    if (_settings.SpawnChild) _settings.SpawnChild(enemy, _pivot->Position(), {});
}

void EnemyCtx::Vanish() {
    // Whatever else ends his step in this frame goes first: he is asked again by the next hit.
    if (_isFighting && _fsm && !_hasVanished) _fsm->Dispatch(VanishEvent());
}

// The shot goes up and down with his figure.
void EnemyCtx::OnBulletLanded(const glm::mat4& bulletPivot) {
    // Brings the shot from world space into that of the pivot. Column 3 of the matrix is its
    // translation, so the next line replaces the height and keeps the rest.
    glm::mat4 local = _pivot->WorldToLocal() * bulletPivot;
    local[3].y = _view->BulletLandedHeight;
    _level.StartLandedAttachedBulletActivity(&_view->Renderer->Owner(), local);
}

// ---- death ----

void EnemyCtx::TriggerDead() {
    // Outside the fight there is nothing to die from, so the event is dropped.
    if (_isFighting && _fsm) _fsm->Dispatch(DeadEvent());
}

void EnemyCtx::StartDeadAct() {
    // Guards the steps below, so that rewards, achievements and children come once even if this is
    // called again.
    if (!_isAlive) return;
    // Cleared before anything else is called, so that EnterFight refuses him from here on.
    _isAlive = false;
    LeaveFight();
    _disposeOnDeath.Dispose();
    ThrowOutChildren();
    _level.OnEnemyKilled(*this);
    for (const auto tag : _row.Tags) _level.JourneyCtx().IncrementAchievementCounter(tag);
    SpawnRewards(*this);

    const std::string& usual = _game.GameConfig().View().Audio.DefaultEnemyDead;
    _game.Audio().PlaySound(_view->DeadSound.empty() ? usual : _view->DeadSound);
    _pivot->SetLayerRecursively(Layers::LayerCorpse);
    // The effect and OnDestroy wait until the figure reports that it has finished dying.
    _figure.Die([this] { GoOut(); });
}

// In all directions.
void EnemyCtx::ThrowOutChildren() {
    constexpr float Distance = 2;  // metres
    const auto& children = _row.SpawnAfterDeath;
    if (children.empty() || !_settings.SpawnChild) return;
    const glm::vec3 from = _pivot->Position();
    // A random first direction, then equal steps of a full turn: four children stand 90 degrees
    // apart, each 2 metres from him.
    float turn = engine::Platform::Current().Random->Range(0.0f, glm::two_pi<float>());
    for (const std::string& child : children) {
        _settings.SpawnChild(child, from + Distance * glm::vec3(std::cos(turn), 0, std::sin(turn)), from);
        turn += glm::two_pi<float>() / static_cast<float>(children.size());
    }
}

void EnemyCtx::GoOut() {
    const std::string& effect = _game.GameConfig().View().Enemies.DefaultEnemyDeathEffect;
    if (!effect.empty()) {
        // Twice the usual radius, 0.9 metres, gives a puff of size 2. A smaller enemy, of 0.3
        // metres say, would give less than 1 and keeps size 1.
        const float size = std::max(1.0f, _view->HitRadius() / UsualRadius);
        _level.SpawnVisualEffect(effect, {.Position = _pivot->Position(), .Scale = size});
    }
    // Stays last, as the owner may let go of him in this call and his members must not be used
    // after it.
    if (_settings.OnDestroy) _settings.OnDestroy();
}

}  // namespace game
