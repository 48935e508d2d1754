/*
 * Finds the targets inside a sphere, deals area damage to them, and passes other questions about
 * targets to the level's systems. IterateTargetsAround turns colliders into hit handlers through
 * the cache and calls an action for each distinct one; MakeAreaDamage builds on it. Registration,
 * aiming and overlap waits are forwarded, and their state is not kept here.
 */
#include "level/services/LevelTargets.h"

#include "engine/physics/Physics.h"
#include "level/LevelSystems.h"

namespace game {

void LevelTargets::IterateTargetsAround(const glm::vec3& position, float radius, std::uint32_t mask,
                                        const OnTarget& action) {
    // Not kept: a target that is hit may ask for others around him.
    std::array<engine::Collider*, MostColliders> found;
    // Handles rather than raw pointers, because an action may destroy a target that is still
    // waiting in the list.
    std::array<engine::Handle<HitHandler>, MostColliders> targets;
    const std::size_t colliders = engine::Physics::Get().OverlapSphere(position, radius, mask, found);
    std::size_t count = 0;
    for (std::size_t i = 0; i < colliders; ++i) {
        HitHandler* target = _hitHandlers.GetHitHandler(*found[i]);
        const auto end = targets.begin() + count;
        // One target may have several colliders but must be hit once: colliders of A, A and B give
        // two targets. Colliders without a handler are passed over.
        if (!target || std::find(targets.begin(), end, engine::Handle<HitHandler>(target)) != end) continue;
        // At most one entry is added per collider, so count cannot run past the array.
        targets[count++] = target;
    }
    // Actions start only when the list is complete, so they cannot disturb the search; the test
    // skips a target that an earlier action removed.
    for (std::size_t i = 0; i < count; ++i) {
        if (targets[i]) action(*targets[i]);
    }
}

void LevelTargets::MakeAreaDamage(const glm::vec3& position, float radius, const IDamageRangeSource& damage,
                                  float damageFactor, DamageType type, DamageElement element,
                                  std::uint32_t mask, const OnTarget& onTargetHit) {
    IterateTargetsAround(position, radius, mask, [&](HitHandler& target) {
        // Each target gets its own HitInfo. The callback follows only where Hit returned true, and
        // may be left empty.
        if (target.Hit(HitInfo(damage, damageFactor, type, element)) && onTargetHit) onTargetHit(target);
    });
}

Activity LevelTargets::StartHitHandlerAct(HitHandlerSettings settings) {
    return _systems.Damage->StartHitHandlerActivity(std::move(settings));
}

Activity LevelTargets::StartAbilityTargetActivity(framework::Ref<IAbilityTarget> target) {
    return _systems.AbilityTargets->StartTargetActivity(target);
}
void LevelTargets::IterateOverAbilityTargets(const framework::Callback<void(IAbilityTarget&)>& action) {
    _systems.AbilityTargets->IterateOverTargets(action);
}
IAbilityTarget* LevelTargets::GetAbilityTargetByHitHandlerId(std::int32_t id) {
    return _systems.AbilityTargets->GetAbilityTargetByHitHandlerId(id);
}
// The span is only a view of memory held elsewhere, so it should be read promptly rather than
// stored.
std::span<const ClosestTarget> LevelTargets::PickClosestTargets(std::int32_t hitHandlerId) {
    return _systems.AbilityTargets->PickClosestTargets(hitHandlerId);
}

Activity LevelTargets::StartTargetAct(engine::Handle<engine::SceneObject> target) {
    return _systems.TargetsAiming->StartTargetActivity(target);
}
Operation LevelTargets::StartTrackTargetAct(framework::Action onTargetLost,
                                            engine::Handle<engine::SceneObject> pivot,
                                            std::shared_ptr<PivotRefComp> found) {
    return _systems.TargetsAiming->StartTrackTargetActivity(std::move(onTargetLost), pivot, std::move(found));
}
Operation LevelTargets::StartWaitForTargetAct(framework::Action onTargetFound) {
    return _systems.TargetsAiming->StartWaitForTargetActivity(std::move(onTargetFound));
}
Operation LevelTargets::StartWaitSphereOverlapAct(framework::Action onOverlap,
                                                  engine::Handle<engine::SceneObject> pivot,
                                                  const glm::vec3& offset, float radius, float height,
                                                  std::uint32_t mask, std::int32_t minOverlapCount) {
    return _systems.SphereOverlap->StartWaitSphereOverlapActivity(std::move(onOverlap), pivot, offset, radius,
                                                                  height, mask, minOverlapCount);
}

}  // namespace game
