/*
 * Builds the scope of a health bar when the node asks for it. The scope holds both the spawned
 * view's handle and the activity that keeps the view up to date, so the two share one lifetime.
 */
#include "combat/feedback/HpBarNodeFactory.h"

#include "combat/feedback/HpBarViewV2.h"
#include "framework/nodes/ANodeScope.h"

namespace game {

HpBarNodeFactory::HpBarNodeFactory(ILevelCtx& level, bool isPlayer, MobGradeType grade, float heightOffset,
                                   std::shared_ptr<RectTransformRefComp> rect,
                                   std::shared_ptr<HealthComp> health)
    : ANodeFactory(level),
      _level(level),
      _isPlayer(isPlayer),
      _grade(grade),
      _heightOffset(heightOffset),
      _rect(std::move(rect)),
      _health(std::move(health)) {}

void HpBarNodeFactory::InitNode(framework::ISelectorTarget& node, framework::IFsmEventDispatcher*) {
    // The function keeps only a pointer to this factory, which therefore has to live until the
    // function has run.
    node.PushNextScope(
        [this] {
            const auto scope = framework::Make<framework::NodeScope>();
            // The callback refers to the local scope, so it has to run before SpawnHpBarView
            // returns. If it isn't called, the scope stays empty.
            _level.SpawnHpBarView(_isPlayer, _grade, *_rect, _heightOffset, [&](auto view, auto handle) {
                scope->AddChild(handle);
                scope->AddChild(_level.StartHpBarAct(view, _health));
            });
            return scope;
        },
        0);
}

}  // namespace game
