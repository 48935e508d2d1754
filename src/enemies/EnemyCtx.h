#pragma once
#include <optional>

#include "combat/feedback/HpBarNodeFactory.h"
#include "combat/feedback/UIRectFollowNodeFactory.h"
#include "enemies/EnemyHeading.h"
#include "enemies/EnemyNodeFactory.h"
#include "enemies/figure/EnemyFigure.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "run/IEnemyCtx.h"
#include "run/stats/HealthComp.h"

namespace game {

class EnemyHits;
class IGameCtx;

// One enemy of a level. The level makes him when his figure stands there, and drops him when OnDestroy is
// called. What he does one after the other stands in EnemyNodeFactory.
class EnemyCtx final : public framework::AFsmNodeCtx,
                       public virtual IEnemyCtx,
                       public virtual ILandedBulletHitHandler {
public:
    using Row = configuration::EnemiesTable::Enemy;
    // thrownFrom: he flies out of there; otherwise he stands at the position at once.
    using OnSpawnChild = framework::Callback<void(const std::string& enemy, const glm::vec3& position,
                                                  std::optional<glm::vec3> thrownFrom)>;
    struct Settings {
        float HPMultiplier = 1, DamageMultiplier = 1;
        bool SpawnedAtLevelStarted = true;  // otherwise he first makes room for those who come with him
        bool CountHP = true;                // tells the level how much he is hurt
        bool CountLoot = true;              // drops what the run has planned for this kill
        std::optional<glm::vec3> LandsAt;   // he comes flying, thrown out of somebody who has died
        framework::Action OnDestroy;        // when he has gone out
        OnSpawnChild SpawnChild;
    };

    // The row must outlive him. `viewDisposable` releases the figure. Throws when the rules name an attack or
    // a movement that doesn't exist.
    EnemyCtx(ILevelCtx& level, const Row& row, engine::Handle<game::EnemyView> view,
             std::shared_ptr<framework::IDisposable> viewDisposable, Settings settings);

    ILevelCtx& LevelCtx() const override { return _level; }
    const Row& EnemyConfig() const override { return _row; }
    std::string DebugId() const override;
    engine::Handle<game::EnemyView> EnemyView() const override { return _view; }
    engine::Handle<engine::SceneObject> Pivot() const override { return _pivot; }
    engine::Handle<game::HitHandler> HitHandler() const override { return _view->HitHandler; }
    bool IsAlive() const override { return _isAlive; }
    std::shared_ptr<framework::Node> CreateHpBarNode() override;
    std::shared_ptr<framework::Node> CreateUIRectFollowNode() override;
    void TriggerDead() override;
    void OnBulletLanded(const glm::mat4& bulletPivot) override;
    framework::IDisposeProvider& DisposeOnDeath() override { return _disposeOnDeath; }

    // ---- for what he does ----
    IGameCtx& Game() const { return _game; }
    const Settings& GetSettings() const { return _settings; }
    MobGradeType Grade() const { return _grade; }
    const HealthComp& Health() const { return *_health; }
    std::shared_ptr<const RectTransformRefComp> RectTransformRef() const { return _rect; }
    EnemyFigure& Figure() { return _figure; }
    EnemyHeading& Heading() { return _heading; }
    EnemyHits& Hits() { return *_hits; }

    // Takes part in the fight: he can be hit, frozen and aimed at, and hurts who touches him. Nothing happens
    // when it is so already.
    void EnterFight();
    // Out of everybody's reach.
    void LeaveFight();
    bool IsFrozen() const { return _isFrozen; }
    // Whom freezing and death are told to. Once, before he enters a fight.
    void SetMachine(framework::IFsmEventDispatcher& fsm) { _fsm = framework::Ref(&fsm); }
    void StartDeadAct();
    void SpawnChild(const std::string& enemy);
    // He has lost much and wants to be elsewhere, once; see EnemyView::VanishesAtLoss.
    void Vanish();
    void OnVanished() { _hasVanished = true; }

protected:
    framework::AFsmNodeFactory& FsmNodeFactory() override { return _machine; }
    void OnDispose() override;

private:
    void PrepareHitBoxes();
    Activity StartHitHandlerAct();
    void MakeMeleeAttack();
    void ThrowOutChildren();
    void GoOut();

    ILevelCtx& _level;
    IGameCtx& _game;
    const Row& _row;
    engine::Handle<game::EnemyView> _view;
    engine::Handle<engine::SceneObject> _pivot;
    Settings _settings;
    MobGradeType _grade;

    std::shared_ptr<HealthComp> _health = std::make_shared<HealthComp>();
    std::shared_ptr<RectTransformRefComp> _rect = std::make_shared<RectTransformRefComp>();
    std::shared_ptr<const IDamageRangeSource> _meleeDamage;
    HpBarNodeFactory _hpBars;
    UIRectFollowNodeFactory _rectFollowers;

    EnemyFigure _figure;
    EnemyHeading _heading;
    framework::Ref<EnemyHits> _hits;
    EnemyNodeFactory _machine;

    framework::CompositeDisposable _disposeOnDeath;
    framework::CompositeDisposable _fight;  // what EnterFight started
    framework::Ref<framework::IFsmEventDispatcher> _fsm;
    bool _isFighting = false;
    bool _hasArrived = false;
    bool _isFrozen = false;
    bool _hasVanished = false;
    bool _isAlive = true;
};

}  // namespace game
