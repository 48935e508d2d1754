#include "combat/feedback/UIRectFollowSys.h"

#include "engine/ui/UiSystem.h"

namespace game {

Activity UIRectFollowSys::StartUIRectFollowActivity(engine::Handle<engine::SceneObject> pivot,
                                                    std::shared_ptr<RectTransformRefComp> rect) {
    if (!pivot) return nullptr;
    UIRectFollowActivity act{pivot, std::move(rect)};
    Follow(act);
    return _activities.Start(std::move(act));
}

void UIRectFollowSys::OnUpdate(float) {
    _activities.Visit([&](const UIRectFollowActivity& act) { Follow(act); });
}

void UIRectFollowSys::Follow(const UIRectFollowActivity& act) const {
    if (!_camera || !act.Rect->Value) return;
    const glm::vec2 pixel = _camera->WorldToScreen(act.Pivot->Position());
    act.Rect->Value->Owner().SetPosition({engine::UiSystem::Get().ToCanvas(pixel), 0});
}

}  // namespace game
