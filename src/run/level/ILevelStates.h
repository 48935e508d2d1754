#pragma once
#include "run/Activity.h"
#include "run/IAbilityTarget.h"
#include "run/hits/HitHandler.h"

namespace game {

// Poison, fire, frost and lightning. A second start on the same target refreshes the first.
class ILevelStates {
public:
    using Target = engine::Handle<HitHandler>;

    virtual ~ILevelStates() = default;

    virtual Activity StartPoisonActivity(Target target, std::int32_t damage) = 0;
    virtual Activity StartFlameActivity(Target target, std::int32_t damage, float timeout) = 0;

    // Somebody who can be frozen is told when it begins and ends.
    virtual Activity MakeTargetFreezable(Target target, framework::Action onFrozen,
                                         framework::Action onFreezeFinished) = 0;
    virtual Activity FreezeTarget(Target target, float duration) = 0;
    // Makes an enemy known who can be frozen, as long as he lives. Call it before the others.
    virtual Activity StartFreezeTargetActivity(framework::Ref<IAbilityTarget> target) = 0;
    virtual void BreakFreeze(Target target) = 0;

    // Lightning from the source to so many around it. The target that the source belongs to is struck, too.
    virtual void MakeChainBoltHit(engine::Handle<engine::SceneObject> source, Target sourceTarget,
                                  float radius, std::int32_t damage, std::int32_t hits,
                                  std::uint32_t mask) = 0;

    // Fire that the hero leaves behind as he walks. Replaces what an earlier call asked for; a timeToLive of
    // 0 ends it.
    virtual void StartPuddleSpawnActivity(float radius, float spawnDistance, float timeToLive, float timeout,
                                          std::int32_t damage) = 0;
};

}  // namespace game
