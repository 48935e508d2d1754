#pragma once
#include "engine/render/Camera.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/pools/Pool.h"
#include "run/Activity.h"
#include "run/stats/References.h"

namespace game {

// Keeps rectangles of the HUD over things of the scene.
class UIRectFollowSys final : public framework::ADisposable, public virtual framework::IUpdatableSystem {
public:
    explicit UIRectFollowSys(engine::Handle<engine::Camera> camera);

    Activity StartUIRectFollowActivity(engine::Handle<engine::SceneObject> pivot,
                                       std::shared_ptr<RectTransformRefComp> rect);
    void OnUpdate(float deltaTime) override;

private:
    class UIRectFollowActivity;
    engine::Handle<engine::Camera> _camera;
    framework::Ref<framework::Pool<UIRectFollowActivity>> _pool;
};

}  // namespace game
