/*
 * Wires up the systems of one room and moves them on, frame by frame. The constructor takes
 * settings from the game's configuration, multipliers and pools from the journey, and scene
 * objects from the level and its start data. Where a system has to act on the level, it gets a
 * callback that reaches the level at the time of the call. Update then passes the frame's time
 * through the systems in a fixed order, which differs from the order of construction.
 */
#include "level/LevelSystems.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/render/Stage.h"
#include "engine/services/Platform.h"
#include "hero/shots/ShotEffects.h"
#include "level/LevelCtx.h"
#include "level/LevelSceneView.h"
#include "level/layout/LevelObjectsConfig.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

std::vector<TriggerHandler*> FindHarmful(const engine::SceneObject& room) {
    std::vector<TriggerHandler*> found;
    room.GetComponentsInChildren(found);
    // Triggers without Damage are left out here, so TriggerDamage gets only those that can hurt.
    std::erase_if(found, [](const TriggerHandler* trigger) { return !trigger->Damage; });
    return found;
}

std::vector<SawView*> FindSaws(const engine::SceneObject& room) {
    std::vector<SawView*> found;
    room.GetComponentsInChildren(found);
    return found;
}

}  // namespace

// Everything that is only handed on may still be under construction here.
LevelSystems::LevelSystems(LevelCtx& level, LevelHudController& hud, const LevelStart& start)
    : LevelSystems(level, hud, start, level.JourneyCtx(), level.JourneyCtx().GameCtx(),
                   level.JourneyCtx().GameCtx().GameConfig().View(),
                   level.JourneyCtx().GameCtx().GameConfig().Logic().Constants) {}

// The public constructor delegates to this one to give the journey, the game and the two
// configurations short names. The first argument of each member is the owner that ends it and is
// used up by Held: HpBars(level) builds its system without arguments, and PlayerShield(level,
// level, ...) passes on just the second level. Members are built in the order of the header,
// whatever the order here. That matters where one takes another: both renderers and
// AttackPostEffects need VisualEffects, Projectiles needs CommandBufferRenderer, and RewardItems
// needs GraphicsRenderer.
LevelSystems::LevelSystems(LevelCtx& level, LevelHudController& hud, const LevelStart& start,
                           IJourneyCtx& journey, IGameCtx& game, const configuration::ViewConfiguration& view,
                           const configuration::ConstantsTable& constants)
    : VisualEffects(level, journey.VisualEffectsPool(), view.VisualEffects,
                    [&audio = game.Audio()](const std::string& sound) { audio.PlaySound(sound); }),
      GraphicsRenderer(level, *VisualEffects, view.Projectiles),
      CommandBufferRenderer(level, *VisualEffects, view.Projectiles, start.Scene->MainCamera),

      AbilityTargets(level),
      Projectiles(level.DisposeOnLevelCleared(), level, *CommandBufferRenderer,
                  level.PlayerShieldsGuardRefComp(), level.PlayerPivotRefComp(), view.Enemies),
      AttackPostEffects(level.DisposeOnLevelCleared(), level, *VisualEffects, game.Audio(),
                        game.GameConfig().Logic(), view.Enemies.SplashVFX,
                        [&level](const std::string& enemy, const glm::vec3& position) {
                            // The enemies are looked up when the callback runs. LevelCtx declares
                            // them after its systems, so they don't exist yet during this
                            // constructor, and a reference taken here would come too early.
                            level.Enemies().SpawnAtPosition(enemy, position, false);
                        }),
      Poison(level, DamageElement::Poison, constants.PoisonTick, journey.PoisonDamageMultiplier(),
             StateEffect{level.EffectStarter(), view.Enemies.PoisonEffect}),
      Flame(level, DamageElement::Fire, constants.FlameTick, journey.FireDamageMultiplier(),
            StateEffect{level.EffectStarter(), view.Enemies.FlameEffect}),
      Freeze(level, constants.FreezeCooldown, view.Enemies, journey.IceDurationMultiplier(),
             level.EffectStarter()),
      Bolt(
          level, view.Enemies, journey.LightningDamageMultiplier(),
          [&level](const glm::vec3& position, float radius, std::uint32_t mask,
                   const ILevelTargets::OnTarget& action) {
              level.IterateTargetsAround(position, radius, mask, action);
          },
          level.EffectStarter()),
      Saws(level.DisposeOnLevelCleared(), &level.Room().Pivot(), view.Saw.Get().get(),
           level.Room().SawPaths(), FindSaws(level.Room().Pivot()), start.Level.SawSpeed),
      Damage(level),
      TriggerDamage(level.DisposeOnLevelCleared(), level.HitHandlerCache(), FindHarmful(level.Room().Pivot()),
                    1.0f, start.Level.TriggersDamage),

      CharacterMovement(level),
      CharacterJump(level, level.PushableHandlerCache()),
      CharacterTeleport(level, level.EffectStarter()),
      CharacterChase(level),
      TrajectoryJump(level),
      CharacterCharge(level),
      CharacterRove(level),
      Bounce(level, view.Enemies.BounceScaleCurve, view.Enemies.BounceScaleAxis),
      BouncePush(level, view.Enemies.BouncePushCurve),

      CameraFollow(level, start.Scene->CameraRoot),
      UIRectFollow(level, start.Scene->MainCamera),
      ScrollingCombatText(level, hud.View()->ScrollingCombatText, journey.ScrollingCombatTextPool(),
                          view.Hud.ScrollingCombatText, game.LocalizationService()),
      HpBars(level),
      SphereOverlap(level),
      TargetsAiming(level, view.TargetMarker),
      CharacterLookAt(level),

      RewardItems(level, game.GameConfig(), game.LocalizationService(), game.Audio(), *GraphicsRenderer,
                  level.PlayerPivotRefComp(), constants.RewardReceiveTime,
                  [&level](const RewardDefinition& reward) {
                      // The callback keeps reward and shake together, so whatever RewardItems
                      // hands over is received first and then felt, with the same shake source as
                      // a critical hit.
                      level.ReceiveReward(reward);
                      level.StartShakeCameraActivity(CameraShakeSource::CriticalHit);
                  }),
      HealingItems(
          level, view.Enemies, constants, level.PlayerPivotRefComp(),
          [&level](std::int32_t hp, HealingType type) { level.HealPlayer(static_cast<float>(hp), type); }),
      ShadowBlobs(level, view.Enemies),
      Trajectory(level, view.Enemies),
      DestinationTrajectory(level),
      LandedBullets(level, ShotEffects::DefaultView(game).ProjectileMesh,
                    ShotEffects::DefaultView(game).ProjectileMaterial, constants.LandedBulletsTimeout),
      NavigationPoint(level),
      ShakeCamera(level, &start.Scene->MainCamera->Owner(), constants),

      Pathfind(level, *start.Layout->LevelSetObjectsConfig, &level.Room().Pivot(), level.Room().Map()),
      PlayerShield(level, level, constants.PlayerInvincibilityEffectName),
      Waves(
          level, start.Level,
          [&level, &constants](const WaveControllerSys::WaveSpawn& wave) {
              // Capturing `constants` by reference binds the table in the game's configuration and
              // not the parameter, so the callback still works after the constructor has returned.
              // The configuration has to outlive the systems for it.
              level.Enemies().SpawnGroup(wave.Enemies, constants.WaveMobSpawnDelaySec);
          },
          [&level] { return level.Enemies().IsEmpty(); }),
      Experience(level, journey, hud),
      EnemySuicide(level, level.PlayerPivotRefComp()),
      FlyingSwords(level, level, level, level, game.GameConfig(), *engine::Platform::Current().Random),
      Puddles(
          level, level.HitHandlerCache(), Layers::MaskEnemy, level.PlayerPivotRefComp(),
          [&level, &constants](float scale) {
              // Read anew for each puddle, because the hero is set and dropped apart from the
              // systems. While there is none, the effect is placed at zero instead of reading
              // through a null handle.
              const auto& hero = level.PlayerPivotRefComp().Val;
              return level.StartVisualEffectActivity(
                  constants.PuddleVisualEffect,
                  {.Position = hero ? hero->Position() : glm::vec3(0), .Scale = scale}, {});
          },
          [&level](HitHandler& target, std::int32_t damage, float timeout) {
              // The damage isn't dealt here: it is handed on with its timeout to a flame activity
              // on the target.
              level.StartFlameActivity(&target, damage, timeout);
          }),
      Push(level, constants.PushPower, constants.PushDuration, constants.PushFactorMelee),
      ActivityQueue(level),
      Animators(level) {}

void LevelSystems::Update(float deltaTime) {
    // Folding over the comma runs strictly from left to right, so the list of arguments below is
    // the order of the updates. Moving a name there changes which systems see this frame's results
    // and which see those of the last.
    const auto update = [deltaTime](auto&... systems) { (systems->OnUpdate(deltaTime), ...); };
    // The movers come before CameraFollow, and that before UIRectFollow, which works with the
    // camera. The two renderers stand at the end, after the systems that they draw for. Systems
    // that ended with the gates' opening are still called, as nothing here checks for it, so their
    // OnUpdate has to bear being called after Dispose.
    update(AbilityTargets, Projectiles, AttackPostEffects, Poison, Flame, Freeze, Bolt, Saws, Damage,
           TriggerDamage, CharacterMovement, CharacterJump, CharacterTeleport, CharacterChase, TrajectoryJump,
           CharacterCharge, CharacterRove, Bounce, BouncePush, CameraFollow, UIRectFollow,
           ScrollingCombatText, HpBars, SphereOverlap, TargetsAiming, CharacterLookAt, RewardItems,
           HealingItems, ShadowBlobs, Trajectory, DestinationTrajectory, VisualEffects, LandedBullets,
           NavigationPoint, Pathfind, PlayerShield, Waves, Experience, EnemySuicide, FlyingSwords, Puddles,
           Push, ActivityQueue, Animators, GraphicsRenderer, CommandBufferRenderer);
}

}  // namespace game
