#include "enemies/EnemyCtx.h"

#include "framework/fsm/AFsmNodeFactory.h"
#include "framework/fsm/FsmBuilder.h"
#include "framework/nodes/NodeFactories.h"
#include "run/level/ILevelCtx.h"

namespace game {
namespace {

enum class State { Idle };

struct Standing final : framework::AFsmNodeFactory {
    explicit Standing(EnemyCtx& enemy) : AFsmNodeFactory(enemy, framework::FsmBuilder(State::Idle).ToFsm()) {}
    void OnCreateFsmNode(framework::IFsmEventDispatcher&) override {}
};

}  // namespace

EnemyCtx::EnemyCtx(ILevelCtx& level, const Row& row, engine::Handle<game::EnemyView> view,
                   std::shared_ptr<framework::IDisposable> viewDisposable, Settings settings)
    : AFsmNodeCtx(level),
      _level(level),
      _row(row),
      _view(view),
      _pivot(&view->Owner()),
      _settings(std::move(settings)),
      _machine(std::make_unique<Standing>(*this)) {
    Add(std::move(viewDisposable));
}

std::string EnemyCtx::DebugId() const { return std::to_string(_view->Id()); }
engine::Handle<game::HitHandler> EnemyCtx::HitHandler() const { return _view->HitHandler; }
std::shared_ptr<framework::INode> EnemyCtx::CreateHpBarNode() { return NodeFactories().CreateNode(nullptr); }
std::shared_ptr<framework::INode> EnemyCtx::CreateUIRectFollowNode() {
    return NodeFactories().CreateNode(nullptr);
}
void EnemyCtx::OnBulletLanded(const glm::mat4&) {}

void EnemyCtx::TriggerDead() {
    if (!_isAlive) return;
    _isAlive = false;
    _disposeOnDeath.Dispose();
    _level.OnEnemyKilled(*this);
    if (_settings.OnDestroy) _settings.OnDestroy();
}

}  // namespace game
