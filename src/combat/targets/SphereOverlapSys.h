#pragma once
#include "engine/scene/SceneObject.h"
#include "framework/pools/Pool.h"
#include "framework/pools/SubscribeOp.h"
#include "run/Activity.h"

namespace game {

// Waits until something is near: the hero, an obstacle.
class SphereOverlapSys final : public virtual framework::IUpdatableSystem {
public:
    static constexpr int MAX_OVERLAP_COUNTED = 8;

    // Once at least minOverlapCount colliders of the mask, at most 8, overlap the sphere around the pivot.
    Operation StartWaitSphereOverlapActivity(framework::Action onOverlap,
                                             engine::Handle<engine::SceneObject> pivot,
                                             const glm::vec3& offset, float radius, float heightOffset,
                                             std::uint32_t layerMask, std::int32_t minOverlapCount);

    void OnUpdate(float deltaTime) override;
    bool IsDisposed() const override { return _pool.IsDisposed(); }
    void Dispose() override { _pool.Dispose(); }

private:
    struct WaitSphereOverlapAct final : framework::SubscribeOp<> {
        engine::Handle<engine::SceneObject> pivot;
        glm::vec3 offset{0};
        float radius = 0;
        std::uint32_t layerMask = 0;
        std::int32_t minOverlapCount = 0;
    };
    framework::Pool<WaitSphereOverlapAct> _pool;
};

}  // namespace game
