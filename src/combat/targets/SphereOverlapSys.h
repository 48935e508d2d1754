#pragma once
#include "framework/pools/Pool.h"
#include "run/Activity.h"

namespace engine {
class SceneObject;
}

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
    class WaitSphereOverlapAct;
    framework::Pool<WaitSphereOverlapAct> _pool;
};

}  // namespace game
