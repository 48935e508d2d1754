/*
 * Waits until enough colliders are inside a sphere that moves with an object, then invokes the
 * action. Starting only fills a pooled record; the counting happens in the update, so the action
 * isn't called from within the start.
 */
#include "combat/targets/SphereOverlapSys.h"

#include <array>

#include "engine/physics/Physics.h"

namespace game {

Operation SphereOverlapSys::StartWaitSphereOverlapActivity(framework::Action onOverlap,
                                                           engine::Handle<engine::SceneObject> pivot,
                                                           const glm::vec3& offset, float radius,
                                                           float heightOffset, std::uint32_t layerMask,
                                                           std::int32_t minOverlapCount) {
    WaitSphereOverlapAct* act = _pool.GetFreeObject();
    if (!act) return nullptr;
    act->Reset(std::move(onOverlap), true);
    act->pivot = pivot;
    // Both offsets are along the world's axes, as the pivot's rotation isn't applied: a y of 1 and
    // a height of 0.5 put the centre 1.5 above the pivot.
    act->offset = offset + glm::vec3(0, heightOffset, 0);
    act->radius = radius;
    act->layerMask = layerMask;
    act->minOverlapCount = minOverlapCount;
    return Operation(act);
}

void SphereOverlapSys::OnUpdate(float) {
    // Overwritten for each sphere; only the number found is used.
    std::array<engine::Collider*, MAX_OVERLAP_COUNTED> found;
    _pool.Visit([&](WaitSphereOverlapAct& act) {
        // Without its pivot an act is passed over, not ended here.
        if (act.IsDisposed() || !act.pivot) return;
        const std::size_t count = engine::Physics::Get().OverlapSphere(act.pivot->Position() + act.offset,
                                                                       act.radius, act.layerMask, found);
        if (static_cast<std::int32_t>(count) >= act.minOverlapCount) act.Invoke();
    });
}

}  // namespace game
