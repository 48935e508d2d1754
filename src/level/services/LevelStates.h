/*
 * Declares the level's service for poison, fire, freezing, chain bolts and puddles, a thin layer
 * over LevelSystems. Its sole state is a reference to those systems, and each call goes through it
 * afresh, so nothing needs to be set up here beforehand.
 */
#pragma once
#include "run/level/ILevelStates.h"

namespace game {

class LevelSystems;

class LevelStates : public virtual ILevelStates {
public:
    explicit LevelStates(LevelSystems& systems) : _systems(systems) {}

    Activity StartPoisonActivity(Target target, std::int32_t damage) override;
    Activity StartFlameActivity(Target target, std::int32_t damage, float timeout) override;
    Activity MakeTargetFreezable(Target target, framework::Action onFrozen,
                                 framework::Action onFreezeFinished) override;
    Activity FreezeTarget(Target target, float duration) override;
    Activity StartFreezeTargetActivity(framework::Ref<IAbilityTarget> target) override;
    void BreakFreeze(Target target) override;
    void MakeChainBoltHit(engine::Handle<engine::SceneObject> source, Target sourceTarget, float radius,
                          std::int32_t damage, std::int32_t hits, std::uint32_t mask) override;
    void StartPuddleSpawnActivity(float radius, float spawnDistance, float timeToLive, float timeout,
                                  std::int32_t damage) override;

private:
    // Borrowed, not owned: the systems must live at least as long as this object.
    LevelSystems& _systems;
};

}  // namespace game
