/*
 * Declares the level's search for targets in a sphere, the area damage built on it, and the calls
 * forwarded to the systems for ability targets, aiming and overlap waits. The object owns two
 * separate caches of hit handlers and borrows the systems.
 */
#pragma once
#include <array>

#include "run/level/ILevelTargets.h"

namespace game {

class LevelSystems;

class LevelTargets : public virtual ILevelTargets {
public:
    explicit LevelTargets(LevelSystems& systems) : _systems(systems) {}

    game::HitHandlerCache& HitHandlerCache() override { return _hitHandlers; }
    // Area searches do not consult this cache: a handler known only here is not found by
    // IterateTargetsAround, which asks _hitHandlers.
    game::HitHandlerCache& DeathNovaHitHandlerCache() override { return _novaHitHandlers; }

    void IterateTargetsAround(const glm::vec3& position, float radius, std::uint32_t mask,
                              const OnTarget& action) override;
    void MakeAreaDamage(const glm::vec3& position, float radius, const IDamageRangeSource& damage,
                        float damageFactor, DamageType type, DamageElement element, std::uint32_t mask,
                        const OnTarget& onTargetHit) override;
    Activity StartHitHandlerAct(HitHandlerSettings settings) override;

    Activity StartAbilityTargetActivity(framework::Ref<IAbilityTarget> target) override;
    void IterateOverAbilityTargets(const framework::Callback<void(IAbilityTarget&)>& action) override;
    IAbilityTarget* GetAbilityTargetByHitHandlerId(std::int32_t id) override;
    std::span<const ClosestTarget> PickClosestTargets(std::int32_t hitHandlerId) override;

    Activity StartTargetAct(engine::Handle<engine::SceneObject> target) override;
    Operation StartTrackTargetAct(framework::Action onTargetLost, engine::Handle<engine::SceneObject> pivot,
                                  std::shared_ptr<PivotRefComp> found) override;
    Operation StartWaitForTargetAct(framework::Action onTargetFound) override;
    Operation StartWaitSphereOverlapAct(framework::Action onOverlap,
                                        engine::Handle<engine::SceneObject> pivot, const glm::vec3& offset,
                                        float radius, float height, std::uint32_t mask,
                                        std::int32_t minOverlapCount) override;

private:
    // Sizes two local arrays in IterateTargetsAround, so raising it costs stack in each nested
    // call. It counts colliders, not targets: ten targets with ten colliders each already fill it.
    static constexpr std::size_t MostColliders = 100;  // of one question

    // Not owned; must outlive this object.
    LevelSystems& _systems;
    game::HitHandlerCache _hitHandlers, _novaHitHandlers;
};

}  // namespace game
