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

LevelSystems::LevelSystems(LevelCtx& level, LevelHudController& hud, const LevelStart& start,
                           IJourneyCtx& journey, IGameCtx& game, const configuration::ViewConfiguration& view,
                           const configuration::ConstantsTable& constants)
    : AbilityTargets(_steps, level),
      Projectiles(_steps, level.DisposeOnLevelCleared(), level, *CommandBufferRenderer,
                  level.PlayerShieldsGuardRefComp(), level.PlayerPivotRefComp(), view.Enemies),
      AttackPostEffects(_steps, level.DisposeOnLevelCleared(), level, *VisualEffects, game.Audio(),
                        game.GameConfig().Logic(), view.Enemies.SplashVFX,
                        [&level](const std::string& enemy, const glm::vec3& position) {
                            level.Enemies().SpawnAtPosition(enemy, position, false);
                        }),
      Poison(_steps, level, DamageElement::Poison, constants.PoisonTick, journey.PoisonDamageMultiplier(),
             StateEffect{level.EffectStarter(), view.Enemies.PoisonEffect}),
      Flame(_steps, level, DamageElement::Fire, constants.FlameTick, journey.FireDamageMultiplier(),
            StateEffect{level.EffectStarter(), view.Enemies.FlameEffect}),
      Freeze(_steps, level, constants.FreezeCooldown, view.Enemies, journey.IceDurationMultiplier(),
             level.EffectStarter()),
      Bolt(
          _steps, level, view.Enemies, journey.LightningDamageMultiplier(),
          [&level](const glm::vec3& position, float radius, std::uint32_t mask,
                   const ILevelTargets::OnTarget& action) {
              level.IterateTargetsAround(position, radius, mask, action);
          },
          level.EffectStarter()),
      Saws(_steps, level.DisposeOnLevelCleared(), &level.Room().Pivot(), view.Saw.Get().get(),
           level.Room().SawPaths(), FindSaws(level.Room().Pivot()), start.Level.SawSpeed),
      Damage(_steps, level),
      TriggerDamage(_steps, level.DisposeOnLevelCleared(), level.HitHandlerCache(),
                    FindHarmful(level.Room().Pivot()), 1.0f, start.Level.TriggersDamage),

      CharacterMovement(_steps, level),
      CharacterJump(_steps, level, level.PushableHandlerCache()),
      CharacterTeleport(_steps, level, level.EffectStarter()),
      CharacterChase(_steps, level),
      TrajectoryJump(_steps, level),
      CharacterCharge(_steps, level),
      CharacterRove(_steps, level),
      Bounce(_steps, level, view.Enemies.BounceScaleCurve, view.Enemies.BounceScaleAxis),
      BouncePush(_steps, level, view.Enemies.BouncePushCurve),

      CameraFollow(_steps, level, start.Scene->CameraRoot),
      UIRectFollow(_steps, level, start.Scene->MainCamera),
      ScrollingCombatText(_steps, level, hud.View()->ScrollingCombatText, journey.ScrollingCombatTextPool(),
                          view.Hud.ScrollingCombatText, game.LocalizationService()),
      HpBars(_steps, level),
      SphereOverlap(_steps, level),
      TargetsAiming(_steps, level, view.TargetMarker),
      CharacterLookAt(_steps, level),

      RewardItems(_steps, level, game.GameConfig(), game.LocalizationService(), game.Audio(),
                  *GraphicsRenderer, level.PlayerPivotRefComp(), constants.RewardReceiveTime,
                  [&level](const RewardDefinition& reward) {
                      level.ReceiveReward(reward);
                      level.StartShakeCameraActivity(CameraShakeSource::CriticalHit);
                  }),
      HealingItems(
          _steps, level, view.Enemies, constants, level.PlayerPivotRefComp(),
          [&level](std::int32_t hp, HealingType type) { level.HealPlayer(static_cast<float>(hp), type); }),
      ShadowBlobs(_steps, level, view.Enemies),
      Trajectory(_steps, level, view.Enemies),
      DestinationTrajectory(_steps, level),
      VisualEffects(_steps, level, journey.VisualEffectsPool(), view.VisualEffects,
                    [&audio = game.Audio()](const std::string& sound) { audio.PlaySound(sound); }),
      LandedBullets(_steps, level, ShotEffects::DefaultView(game).ProjectileMesh,
                    ShotEffects::DefaultView(game).ProjectileMaterial, constants.LandedBulletsTimeout),
      NavigationPoint(_steps, level),
      ShakeCamera(_steps, level, &start.Scene->MainCamera->Owner(), constants),

      Pathfind(_steps, level, *start.Layout->LevelSetObjectsConfig, &level.Room().Pivot(), start.Layout->Map),
      PlayerShield(_steps, level, level, constants.PlayerInvincibilityEffectName),
      Waves(
          _steps, level, start.Level,
          [&level, &constants](const WaveControllerSys::WaveSpawn& wave) {
              level.Enemies().SpawnGroup(wave.Enemies, constants.WaveMobSpawnDelaySec);
          },
          [&level] { return level.Enemies().IsEmpty(); }),
      Experience(_steps, level, journey, hud),
      EnemySuicide(_steps, level, level.PlayerPivotRefComp()),
      FlyingSwords(_steps, level, level, level, level, game.GameConfig(),
                   *engine::Platform::Current().Random),
      Puddles(
          _steps, level, level.HitHandlerCache(), Layers::MaskEnemy, level.PlayerPivotRefComp(),
          [&level, &constants](float scale) {
              const auto& hero = level.PlayerPivotRefComp().Val;
              return level.StartVisualEffectActivity(
                  constants.PuddleVisualEffect,
                  {.Position = hero ? hero->Position() : glm::vec3(0), .Scale = scale}, {});
          },
          [&level](HitHandler& target, std::int32_t damage, float timeout) {
              level.StartFlameActivity(&target, damage, timeout);
          }),
      Push(_steps, level, constants.PushPower, constants.PushDuration, constants.PushFactorMelee),
      ActivityQueue(_steps, level),
      Animators(_steps, level),

      GraphicsRenderer(_steps, level, *VisualEffects, view.Projectiles),
      CommandBufferRenderer(_steps, level, *VisualEffects, view.Projectiles, start.Scene->MainCamera) {}

}  // namespace game
