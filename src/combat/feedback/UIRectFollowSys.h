#pragma once
#include "combat/Activities.h"
#include "engine/render/Camera.h"
#include "run/stats/References.h"

namespace game {

struct UIRectFollowActivity {
    engine::Handle<engine::SceneObject> Pivot;
    std::shared_ptr<RectTransformRefComp> Rect;

    bool IsLost() const { return !Pivot; }
};

// Keeps rectangles of the HUD over things of the scene.
class UIRectFollowSys final : public AActivitySystem<UIRectFollowActivity> {
public:
    explicit UIRectFollowSys(engine::Handle<engine::Camera> camera) : _camera(camera) {}

    Activity StartUIRectFollowActivity(engine::Handle<engine::SceneObject> pivot,
                                       std::shared_ptr<RectTransformRefComp> rect);
    void OnUpdate(float deltaTime) override;

private:
    void Follow(const UIRectFollowActivity& act) const;

    engine::Handle<engine::Camera> _camera;
};

}  // namespace game
