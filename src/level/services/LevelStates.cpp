/*
 * Forwards status effects and hazards to the systems that run them: poison, flame, freezing, chain
 * bolts and puddles. Nothing is stored or checked here, and an Activity made by a system goes to
 * the caller unchanged. Whatever concerns freezing goes to the one Freeze system.
 */
#include "level/services/LevelStates.h"

#include "level/LevelSystems.h"

namespace game {

Activity LevelStates::StartPoisonActivity(Target target, std::int32_t damage) {
    return _systems.Poison->StartActivity(target, damage);
}
Activity LevelStates::StartFlameActivity(Target target, std::int32_t damage, float timeout) {
    return _systems.Flame->StartActivity(target, damage, timeout);
}
Activity LevelStates::MakeTargetFreezable(Target target, framework::Action onFrozen,
                                          framework::Action onFreezeFinished) {
    // Both callbacks are moved on, so they must not be used here after this call.
    return _systems.Freeze->MakeTargetFreezable(target, std::move(onFrozen), std::move(onFreezeFinished));
}
Activity LevelStates::FreezeTarget(Target target, float duration) {
    return _systems.Freeze->FreezeTarget(target, duration);
}
Activity LevelStates::StartFreezeTargetActivity(framework::Ref<IAbilityTarget> target) {
    return _systems.Freeze->StartFreezeTargetActivity(target);
}
void LevelStates::BreakFreeze(Target target) { _systems.Freeze->BreakFreeze(target); }

// Neither this nor the puddle call returns an Activity, so the caller gets no handle with which to
// end what they start.
void LevelStates::MakeChainBoltHit(engine::Handle<engine::SceneObject> source, Target sourceTarget,
                                   float radius, std::int32_t damage, std::int32_t hits, std::uint32_t mask) {
    _systems.Bolt->MakeChainBoltHit(source, sourceTarget, radius, damage, hits, mask);
}
void LevelStates::StartPuddleSpawnActivity(float radius, float spawnDistance, float timeToLive, float timeout,
                                           std::int32_t damage) {
    _systems.Puddles->StartPuddleSpawnActivity(radius, spawnDistance, timeToLive, timeout, damage);
}

}  // namespace game
