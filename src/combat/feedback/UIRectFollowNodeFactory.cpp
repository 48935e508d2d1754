#include "combat/feedback/UIRectFollowNodeFactory.h"

#include "framework/nodes/ANodeScope.h"

namespace game {

UIRectFollowNodeFactory::UIRectFollowNodeFactory(ILevelCtx& level,
                                                 engine::Handle<engine::SceneObject> worldPivot,
                                                 std::shared_ptr<RectTransformRefComp> rect)
    : ANodeFactory(level), _level(level), _worldPivot(worldPivot), _rect(std::move(rect)) {}

void UIRectFollowNodeFactory::InitNode(framework::ISelectorTarget& node, framework::IFsmEventDispatcher*) {
    node.PushNextScope(
        [this] {
            const auto scope = framework::Make<framework::NodeScope>();
            _level.SpawnUIRectFollowView([&](auto view, auto handle) {
                _rect->Value = view;
                scope->AddChild(handle);
                scope->AddChild(_level.StartUIRectFollowAct(_worldPivot, _rect));
            });
            return scope;
        },
        0);
}

}  // namespace game
