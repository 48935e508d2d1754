#pragma once
#include <span>
#include <vector>

#include "run/Activity.h"
#include "run/IAbilityTarget.h"
#include "run/hits/HitHandlerCache.h"
#include "run/hits/HitResult.h"
#include "run/stats/HealthComp.h"
#include "run/stats/References.h"
#include "run/stats/RunComponents.h"
#include "run/stats/ValueComp.h"

namespace game {

// How somebody takes hits.
struct HitHandlerSettings {
    using AdditionalDamageTarget = configuration::AdditionalDamageTarget;

    float Period = 0;  // seconds after a hit during which he can't be hit again
    engine::Handle<game::HitHandler> HitHandler;
    std::shared_ptr<HealthComp> Health;
    std::shared_ptr<const IEvasionSource> Evasion;                  // optional
    std::shared_ptr<const IDamageReductionSource> DamageReduction;  // optional
    AdditionalDamageTarget Kinds = AdditionalDamageTarget::None;
    bool IgnoreHeadShots = false;
    framework::Callback<void(const HitResult&)> OnHitHandled;
    framework::Action OnDead;
    std::shared_ptr<const game::IgnoreDamageComp> IgnoreDamage;  // optional
    float LastChance = 0;                                        // share of the health, 0: none
    framework::Action OnCritDamage;                              // optional
    framework::Callback<bool()> Disabled;                        // optional; true refuses every hit
    float TargetRadius = 1;                                      // metres
};

// Who can be hit, by whom and how hard.
class ILevelTargets {
public:
    using OnTarget = framework::Callback<void(HitHandler&)>;

    virtual ~ILevelTargets() = default;

    virtual game::HitHandlerCache& HitHandlerCache() = 0;
    virtual game::HitHandlerCache& DeathNovaHitHandlerCache() = 0;

    // Everybody of the mask within the radius, once, in the order of the physics' answer.
    virtual void IterateTargetsAround(const glm::vec3& position, float radius, std::uint32_t mask,
                                      const OnTarget& action) = 0;
    // Hits all of them; each draws his own critical hit. `onTargetHit` hears of those where it landed.
    virtual void MakeAreaDamage(const glm::vec3& position, float radius, const IDamageRangeSource& damage,
                                float damageFactor, DamageType type, DamageElement element,
                                std::uint32_t mask, const OnTarget& onTargetHit) = 0;
    virtual Activity StartHitHandlerAct(HitHandlerSettings settings) = 0;

    // ---- the enemies, for abilities ----
    virtual Activity StartAbilityTargetActivity(framework::Ref<IAbilityTarget> target) = 0;
    virtual void IterateOverAbilityTargets(const framework::Callback<void(IAbilityTarget&)>& action) = 0;
    virtual IAbilityTarget* GetAbilityTargetByHitHandlerId(std::int32_t id) = 0;
    // All others, nearest first, as they stood at the frame's start. Empty when there is no such target.
    virtual std::span<const ClosestTarget> PickClosestTargets(std::int32_t hitHandlerId) = 0;

    // ---- the hero's aim ----
    virtual Activity StartTargetAct(engine::Handle<engine::SceneObject> target) = 0;
    // Keeps the nearest visible target in `found`.
    virtual Operation StartTrackTargetAct(framework::Action onTargetLost,
                                          engine::Handle<engine::SceneObject> pivot,
                                          std::shared_ptr<PivotRefComp> found) = 0;
    virtual Operation StartWaitForTargetAct(framework::Action onTargetFound) = 0;
    // Once at least that many colliders of the mask are within the radius.
    virtual Operation StartWaitSphereOverlapAct(framework::Action onOverlap,
                                                engine::Handle<engine::SceneObject> pivot,
                                                const glm::vec3& offset, float radius, float height,
                                                std::uint32_t mask, std::int32_t minOverlapCount) = 0;
};

}  // namespace game
