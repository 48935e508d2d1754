#include "level/LevelSystems.h"

#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/render/Stage.h"
#include "engine/services/Platform.h"
#include "level/LevelCtx.h"
#include "level/LevelSceneView.h"
#include "level/layout/LevelObjectsConfig.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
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

// The hero's spent shots look like those that he shoots.
const configuration::InstancedProjectileView& BulletView(const IGameCtx& game) {
    const auto weapon = game.MetaContext().State().Equipment().ActualWeapon();
    return game.GameConfig().View().Projectiles.GetInstancedView(
        weapon ? weapon->Configuration().DefaultProjectile : "");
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
    : AbilityTargets(level),
      Projectiles(level.DisposeOnLevelCleared(), level, *CommandBufferRenderer,
                  level.PlayerShieldsGuardRefComp(), level.PlayerPivotRefComp()),
      AttackPostEffects(level.DisposeOnLevelCleared(), level, *VisualEffects, game.Audio(),
                        game.GameConfig().Logic(), view.Enemies.SplashVFX,
                        [&level](const std::string& enemy, const glm::vec3& position) {
                            level.Enemies().SpawnAtPosition(enemy, position, false);
                        }),
      Poison(level, constants.PoisonTick, journey.PoisonDamageMultiplier(),
             StateEffect{level.EffectStarter(), view.Enemies.PoisonEffect}),
      Flame(level, constants.FlameTick, journey.FireDamageMultiplier(),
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
                      level.ReceiveReward(reward);
                      level.StartShakeCameraActivity(CameraShakeSource::CriticalHit);
                  }),
      HealingItems(
          level, view.Enemies, constants, level.PlayerPivotRefComp(),
          [&level](std::int32_t hp, HealingType type) { level.HealPlayer(static_cast<float>(hp), type); }),
      ShadowBlobs(level, view.Enemies),
      Trajectory(level, view.Enemies),
      DestinationTrajectory(level),
      VisualEffects(level, journey.VisualEffectsPool(), view.VisualEffects),
      LandedBullets(level, BulletView(game).ProjectileMesh, BulletView(game).ProjectileMaterial,
                    constants.LandedBulletsTimeout),
      NavigationPoint(level),
      ShakeCamera(level, &start.Scene->MainCamera->Owner(), constants),

      Pathfind(level, *start.Layout->LevelSetObjectsConfig, &level.Room().Pivot(), start.Layout->Map),
      PlayerShield(level, level, constants.PlayerInvincibilityEffectName),
      Waves(
          level, start.Level,
          [&level, &constants](const WaveControllerSys::WaveSpawn& wave) {
              level.Enemies().SpawnGroup(wave.Enemies, constants.WaveMobSpawnDelaySec);
          },
          [&level] { return level.Enemies().IsEmpty(); }),
      Experience(level, journey, hud),
      EnemySuicide(level, level.PlayerPivotRefComp()),
      FlyingSwords(level, level, level, level, game.GameConfig(), *engine::Platform::Current().Random),
      Puddles(
          level, level.HitHandlerCache(), Layers::MaskEnemy, level.PlayerPivotRefComp(),
          [&level, &constants](float scale) {
              const auto& hero = level.PlayerPivotRefComp().Val;
              return level.StartVisualEffectActivity(
                  constants.PuddleVisualEffect,
                  {.Position = hero ? hero->Position() : glm::vec3(0), .Scale = scale}, {});
          },
          [&level](HitHandler& target, std::int32_t damage, float timeout) {
              level.StartFlameActivity(&target, damage, timeout);
          }),
      Push(level, constants.PushPower, constants.PushDuration),
      ActivityQueue(level),
      Animators(level),

      GraphicsRenderer(level, *VisualEffects, view.Projectiles),
      CommandBufferRenderer(level, *VisualEffects, view.Projectiles, start.Scene->MainCamera) {}

void LevelSystems::Update(float deltaTime) {
    AbilityTargets->OnUpdate(deltaTime);
    Projectiles->OnUpdate(deltaTime);
    AttackPostEffects->OnUpdate(deltaTime);
    Poison->OnUpdate(deltaTime);
    Flame->OnUpdate(deltaTime);
    Freeze->OnUpdate(deltaTime);
    Bolt->OnUpdate(deltaTime);
    Saws->OnUpdate(deltaTime);
    Damage->OnUpdate(deltaTime);
    TriggerDamage->OnUpdate(deltaTime);

    CharacterMovement->OnUpdate(deltaTime);
    CharacterJump->OnUpdate(deltaTime);
    CharacterTeleport->OnUpdate(deltaTime);
    CharacterChase->OnUpdate(deltaTime);
    TrajectoryJump->OnUpdate(deltaTime);
    CharacterCharge->OnUpdate(deltaTime);
    CharacterRove->OnUpdate(deltaTime);
    Bounce->OnUpdate(deltaTime);
    BouncePush->OnUpdate(deltaTime);

    CameraFollow->OnUpdate(deltaTime);
    UIRectFollow->OnUpdate(deltaTime);
    ScrollingCombatText->OnUpdate(deltaTime);
    HpBars->OnUpdate(deltaTime);
    SphereOverlap->OnUpdate(deltaTime);
    TargetsAiming->OnUpdate(deltaTime);
    CharacterLookAt->OnUpdate(deltaTime);

    RewardItems->OnUpdate(deltaTime);
    HealingItems->OnUpdate(deltaTime);
    ShadowBlobs->OnUpdate(deltaTime);
    Trajectory->OnUpdate(deltaTime);
    DestinationTrajectory->OnUpdate(deltaTime);
    VisualEffects->OnUpdate(deltaTime);
    LandedBullets->OnUpdate(deltaTime);
    NavigationPoint->OnUpdate(deltaTime);

    Pathfind->OnUpdate(deltaTime);
    PlayerShield->OnUpdate(deltaTime);
    Waves->OnUpdate(deltaTime);
    Experience->OnUpdate(deltaTime);
    EnemySuicide->OnUpdate(deltaTime);
    FlyingSwords->OnUpdate(deltaTime);
    Puddles->OnUpdate(deltaTime);
    Push->OnUpdate(deltaTime);
    ActivityQueue->OnUpdate(deltaTime);

    GraphicsRenderer->Render(deltaTime);
    CommandBufferRenderer->Render(deltaTime);
}

}  // namespace game
