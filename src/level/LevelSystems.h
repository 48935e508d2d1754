/*
 * Holds a room's systems by value and ties the end of each to an owner. Held builds a system in
 * place and registers it with the owner, which may end it long before its memory goes.
 * LevelSystems lines them up as public members, so that the level can reach each by name, and
 * their order decides what may be handed to whom. Most end with the level itself, while those that
 * could still hurt somebody by shots, saws or traps end when the hazards do.
 */
#pragma once
#include "combat/animation/AnimatorSys.h"
#include "combat/feedback/CameraFollowSys.h"
#include "combat/feedback/DestinationTrajectorySys.h"
#include "combat/feedback/HpBarSys.h"
#include "combat/feedback/ScrollingCombatTextSys.h"
#include "combat/feedback/ShadowBlobsSys.h"
#include "combat/feedback/ShakeCameraSys.h"
#include "combat/feedback/TrajectorySys.h"
#include "combat/feedback/UIRectFollowSys.h"
#include "combat/feedback/VisualEffectsSys.h"
#include "combat/ground/LandedBulletsSys.h"
#include "combat/ground/PuddleSpawnSystem.h"
#include "combat/hits/DamageSys.h"
#include "combat/movement/BouncePushSys.h"
#include "combat/movement/BounceSys.h"
#include "combat/movement/CharacterChargeSys.h"
#include "combat/movement/CharacterChaseSystem.h"
#include "combat/movement/CharacterJumpSys.h"
#include "combat/movement/CharacterLookAtSys.h"
#include "combat/movement/CharacterMovementSys.h"
#include "combat/movement/CharacterRoveSystem.h"
#include "combat/movement/CharacterTeleportSys.h"
#include "combat/movement/NavigationPointSys.h"
#include "combat/movement/PathfindSys.h"
#include "combat/movement/PushSys.h"
#include "combat/movement/TrajectoryJumpSys.h"
#include "combat/projectiles/AttackPostEffectSystemGroup.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/projectiles/ProjectileSystemGroup.h"
#include "combat/states/BoltSys.h"
#include "combat/states/FreezeSys.h"
#include "combat/states/LastingDamageSys.h"
#include "combat/targets/AbilityTargetSys.h"
#include "combat/targets/SphereOverlapSys.h"
#include "combat/targets/TargetsAimingSys.h"
#include "combat/timing/ActivityQueueSystem.h"
#include "combat/timing/EnemySuicideSystem.h"
#include "combat/traps/SawSys.h"
#include "combat/traps/TriggerDamageSys.h"
#include "hero/FlyingSwordsSystem.h"
#include "hero/PlayerShieldSys.h"
#include "level/enemies/WaveControllerSys.h"
#include "level/rewards/HealingItemsSys.h"
#include "level/rewards/PlayerExperienceSys.h"
#include "level/rewards/RewardItemsSys.h"

namespace configuration {
// Declared only, since this header just passes references to it; the source file needs the full
// type.
struct ViewConfiguration;
}

namespace game {

class IGameCtx;
class LevelCtx;
class LevelHudController;
struct LevelStart;

// A system held by value, which ends with `owner`.
template <class T>
class Held {
public:
    // The system is complete before the owner hears of it, because members are initialised ahead
    // of the body. The pointer handed over isn't null, but it owns nothing, and a weak_ptr made
    // from it is expired from the start. As the owner keeps the address of `_system`, a Held must
    // stay where it was built, and the owner must not use that address once the Held is gone.
    template <class... Args>
    explicit Held(framework::IDisposeProvider& owner, Args&&... args) : _system(std::forward<Args>(args)...) {
        // Without a count of its own: the memory belongs to whoever holds this.
        owner.AddDisposable(std::shared_ptr<framework::IDisposable>(std::shared_ptr<void>(), &_system));
    }
    T* operator->() { return &_system; }
    // For const callers, such as LevelCtx::CurrentWave, which asks Waves through it.
    const T* operator->() const { return &_system; }
    // For handing one system to another, which must then be declared further down.
    T& operator*() { return _system; }

private:
    // Destroyed with its Held, in reverse order of declaration: Projectiles goes before the
    // CommandBufferRenderer that it refers to.
    T _system;
};

// What happens in a level by itself. Each system stands behind those that it needs.
class LevelSystems {
public:
    // Called while the level is still being built. Its room, its hazards and the HUD must be
    // ready, as they are read at once; its enemies are reached only through callbacks and may come
    // later. The order of members in LevelCtx provides for this.
    LevelSystems(LevelCtx& level, LevelHudController& hud, const LevelStart& start);

    // Says in which order it happens.
    void Update(float deltaTime);

    // ---- what others show themselves with ----
    Held<VisualEffectsSys> VisualEffects;
    // Draw what has no scene objects: below everything transparent, and above it.
    Held<InstancedProjectileRendererService> GraphicsRenderer, CommandBufferRenderer;

    // ---- who is there, and what hits him ----
    Held<AbilityTargetSys> AbilityTargets;
    Held<ProjectileSystemGroup> Projectiles;              // until the gates open
    Held<AttackPostEffectSystemGroup> AttackPostEffects;  // likewise
    // One class for both: they differ in element, tick, the journey's damage multiplier and the
    // effect shown.
    Held<LastingDamageSys> Poison, Flame;
    Held<FreezeSys> Freeze;
    Held<BoltSys> Bolt;
    // Gets the saws found below the room's pivot at construction, so one that is added later isn't
    // among them. The same goes for the triggers of TriggerDamage.
    Held<SawSys> Saws;  // until the gates open
    Held<DamageSys> Damage;
    Held<TriggerDamageSys> TriggerDamage;  // until the gates open

    // ---- who moves ----
    Held<CharacterMovementSys> CharacterMovement;
    Held<CharacterJumpSys> CharacterJump;
    Held<CharacterTeleportSys> CharacterTeleport;
    Held<CharacterChaseSystem> CharacterChase;
    Held<TrajectoryJumpSys> TrajectoryJump;
    Held<CharacterChargeSys> CharacterCharge;
    Held<CharacterRoveSystem> CharacterRove;
    Held<BounceSys> Bounce;
    Held<BouncePushSys> BouncePush;

    // ---- what follows ----
    Held<CameraFollowSys> CameraFollow;
    Held<UIRectFollowSys> UIRectFollow;
    Held<ScrollingCombatTextSys> ScrollingCombatText;
    Held<HpBarSys> HpBars;
    Held<SphereOverlapSys> SphereOverlap;
    Held<TargetsAimingSys> TargetsAiming;
    Held<CharacterLookAtSys> CharacterLookAt;

    // ---- what lies about and shines ----
    Held<RewardItemsSys> RewardItems;
    Held<HealingItemsSys> HealingItems;
    Held<ShadowBlobsSys> ShadowBlobs;
    Held<TrajectorySys> Trajectory;
    Held<DestinationTrajectorySys> DestinationTrajectory;
    Held<LandedBulletsSys> LandedBullets;
    Held<NavigationPointSys> NavigationPoint;
    Held<ShakeCameraSys> ShakeCamera;

    // ---- what comes next ----
    Held<PathfindSys> Pathfind;
    Held<PlayerShieldSys> PlayerShield;
    // Learns through a callback whether the level's enemies are gone, and has them spawn the next
    // group through another.
    Held<WaveControllerSys> Waves;
    Held<PlayerExperienceSys> Experience;
    Held<EnemySuicideSystem> EnemySuicide;
    Held<FlyingSwordsSystem> FlyingSwords;
    Held<PuddleSpawnSystem> Puddles;
    Held<PushSys> Push;
    Held<ActivityQueueSystem> ActivityQueue;
    Held<AnimatorSys> Animators;

private:
    LevelSystems(LevelCtx& level, LevelHudController& hud, const LevelStart& start, IJourneyCtx& journey,
                 IGameCtx& game, const configuration::ViewConfiguration& view,
                 const configuration::ConstantsTable& constants);
};

}  // namespace game
