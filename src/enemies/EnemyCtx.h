#pragma once
#include "enemies/EnemyView.h"
#include "framework/fsm/AFsmNodeCtx.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "run/IEnemyCtx.h"

namespace game {

// One enemy of a level. The level makes him when his figure stands there, and drops him when OnDestroy is
// called.
class EnemyCtx final : public framework::AFsmNodeCtx,
                       public virtual IEnemyCtx,
                       public virtual ILandedBulletHitHandler {
public:
    using Row = configuration::EnemiesTable::Enemy;
    using OnSpawnChild = framework::Callback<void(const std::string& enemy, const glm::vec3& position,
                                                  bool countHP, bool dropLoot)>;
    struct Settings {
        float HPMultiplier = 1, DamageMultiplier = 1;
        bool SpawnedAtLevelStarted = true;  // otherwise he first makes room for those who come with him
        bool CountHP = true;                // tells the level how much he is hurt
        bool CountLoot = true;              // drops what the run has planned for this kill
        bool DropLoot = true;
        framework::Action OnDestroy;  // when he has gone out
        OnSpawnChild SpawnChild;
    };

    // The row must outlive him. `viewDisposable` releases the figure.
    EnemyCtx(ILevelCtx& level, const Row& row, engine::Handle<game::EnemyView> view,
             std::shared_ptr<framework::IDisposable> viewDisposable, Settings settings);

    ILevelCtx& LevelCtx() const override { return _level; }
    const Row& EnemyConfig() const override { return _row; }
    std::string DebugId() const override;
    engine::Handle<game::EnemyView> EnemyView() const override { return _view; }
    engine::Handle<engine::SceneObject> Pivot() const override { return _pivot; }
    engine::Handle<game::HitHandler> HitHandler() const override;
    bool IsAlive() const override { return _isAlive; }
    std::shared_ptr<framework::INode> CreateHpBarNode() override;
    std::shared_ptr<framework::INode> CreateUIRectFollowNode() override;
    void TriggerDead() override;
    framework::IDisposeProvider& DisposeOnDeath() override { return _disposeOnDeath; }
    void OnBulletLanded(const glm::mat4& bulletPivot) override;

protected:
    framework::IFsmNodeFactory& FsmNodeFactory() override { return *_machine; }

private:
    ILevelCtx& _level;
    const Row& _row;
    engine::Handle<game::EnemyView> _view;
    engine::Handle<engine::SceneObject> _pivot;
    Settings _settings;
    std::unique_ptr<framework::IFsmNodeFactory> _machine;
    framework::CompositeDisposable _disposeOnDeath;
    bool _isAlive = true;
};

}  // namespace game
