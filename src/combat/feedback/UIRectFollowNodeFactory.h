#pragma once
#include "framework/nodes/ANodeFactory.h"
#include "run/level/ILevelCtx.h"

namespace game {

// The node of the point of the screen that stays above somebody. `rect` holds it while the node is open.
class UIRectFollowNodeFactory final : public framework::ANodeFactory {
public:
    UIRectFollowNodeFactory(ILevelCtx& level, engine::Handle<engine::SceneObject> worldPivot,
                            std::shared_ptr<RectTransformRefComp> rect);

protected:
    void InitNode(framework::ISelectorTarget& node, framework::IFsmEventDispatcher* parent) override;

private:
    ILevelCtx& _level;
    engine::Handle<engine::SceneObject> _worldPivot;
    std::shared_ptr<RectTransformRefComp> _rect;
};

}  // namespace game
