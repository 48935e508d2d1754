/*
 * Launches projectiles and adds the sounds, effects and after-effects that go with them.
 * SpawnProjectile plays the shot's sound, wraps the caller's hit callback and passes the flight to
 * the projectile system; on expiry, OnExpired shows the impact and may start a post effect. Such
 * an effect can launch shrapnel through SpawnProjectile again, so shots may chain. Swords, landed
 * bullets and renderers are passed straight to or from their systems.
 */
#include "level/services/LevelProjectiles.h"

#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "configuration/GameConfiguration.h"
#include "configuration/constants/Layers.h"
#include "engine/core/RecycledMemory.h"
#include "level/LevelSystems.h"
#include "run/IJourneyCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {

// The slowing ability is looked up once, here, so a later change of abilities does not touch
// _speedFactor; without parameters it stays 1.
LevelProjectiles::LevelProjectiles(ILevelCtx& level, const IJourneyCtx& journey, LevelSystems& systems)
    : _level(level),
      _systems(systems),
      _configuration(journey.GameCtx().GameConfig()),
      _audio(journey.GameCtx().Audio()) {
    const auto* slow = journey.GameCtx().AbilitiesService().GetParameters<SlowProjectileParameters>(
        configuration::PlayerAbilityId::SlowProjectile, journey.Abilities());
    if (slow) _speedFactor = slow->ProjectileSpd;
}

void LevelProjectiles::PlaySound(const std::string& name) {
    if (!name.empty()) _audio.PlaySound(name);
}

Activity LevelProjectiles::SpawnProjectile(ProjectileSpawn shot) {
    const View& view = _configuration.View().Projectiles.GetInstancedView(shot.View);
    PlaySound(view.ShotSound);
    // Both callbacks share this one copy, which therefore lives on after the call returns.
    const auto whole =
        std::allocate_shared<ProjectileSpawn>(engine::RecycledMemory<ProjectileSpawn>(), std::move(shot));
    ProjectileSpawn flight = *whole;
    // Calls the callback kept in whole, since the one in flight is being replaced here. view is
    // captured by reference and must outlive the flight.
    flight.OnTargetHit = [this, whole, &view](const glm::vec3& position, HitHandler& target) {
        if (whole->OnTargetHit) whole->OnTargetHit(position, target);
        OnHeroHit(view, whole->EnemySender);
    };
    const bool isAtHero = flight.TargetMask & configuration::Constants::Layers::MaskPlayer;
    // Only a mask that includes the player's layer gets the ability's factor: with ProjectileSpd
    // at 0.7 such a shot is passed 0.7, any other 1.
    const Activity flying = _systems.Projectiles->SpawnProjectile(
        flight, [this, whole, &view](const ProjectileExpiration& end) { OnExpired(*whole, view, end); },
        isAtHero ? _speedFactor : 1);
    // If nothing was launched, the trajectory effect that came with the shot has no flight to
    // follow and is ended here.
    if (!flying) whole->TrajectoryEffect.Dispose();
    return flying;
}

void LevelProjectiles::OnExpired(const ProjectileSpawn& shot, const View& view,
                                 const ProjectileExpiration& end) {
    PlaySound(view.ObstacleHitSound);
    const auto& byDefault = _configuration.View().Projectiles.DefaultObstacleHitEffect;
    // A hit target uses its own effect even if that is empty, which then shows nothing; the
    // default stands in only for an empty obstacle effect.
    const std::string& effect = end.Reason == ProjectileExpirationReason::HitTarget ? view.TargetHitEffect
                                : view.ObstacleHitEffect.empty()                    ? byDefault
                                                                                    : view.ObstacleHitEffect;
    if (!effect.empty()) _level.SpawnVisualEffect(effect, {.Position = end.Position});
    if (!shot.AttackPostEffect) return;

    constexpr float Height = 0.05f;  // metres: what is left lies on the ground
    AttackPostEffectPlace place{.End = end, .Damage = shot.Damage, .TargetMask = shot.TargetMask};
    place.End.Position.y = Height;
    if (shot.TargetMask & configuration::Constants::Layers::MaskPlayer) {
        place.OnTargetHit = [this, &view, sender = shot.EnemySender](const glm::vec3&) {
            OnHeroHit(view, sender);
        };
    }
    // Copies the whole shot, because the reference given to OnExpired may be gone by the time the
    // post effect throws its shrapnel.
    place.SpawnProjectile = [this, shot](const glm::vec3& from, const glm::vec3& to,
                                         const configuration::ProjectilesTable::Behaviour& behaviour,
                                         const std::string& shrapnel,
                                         const configuration::EnemiesTable::AttackPostEffect* next) {
        // Shrapnel inherits damage, mask, duration and sender, but not the caller's OnTargetHit.
        // It carries next as its own post effect, so a chain ends where next is null.
        SpawnProjectile({.From = from,
                         .To = to,
                         .Damage = shot.Damage,
                         .TargetMask = shot.TargetMask,
                         .Behaviour = &behaviour,
                         .View = shrapnel,
                         .AttackPostEffect = next,
                         .Duration = shot.Duration,
                         .Speed = behaviour.Speed,
                         .ShooterPosition = from,
                         .EnemySender = shot.EnemySender});
    };
    _systems.AttackPostEffects->ApplyPostEffect(*shot.AttackPostEffect, place);
}

void LevelProjectiles::OnHeroHit(const View& view, const framework::Ref<IAbilityTarget>& sender) {
    if (!view.TargetHitEffect.empty()) {
        PlaySound(view.TargetHitSound);
        _level.SpawnVisualEffect(view.TargetHitEffect, {.Parent = _level.PlayerPivotRefComp().Val});
    }
    if (sender) _level.OnPlayerHitByEnemy(*sender);
}

InstancedProjectileRendererService& LevelProjectiles::GraphicsProjectileRenderer() {
    return *_systems.GraphicsRenderer;
}
InstancedProjectileRendererService& LevelProjectiles::CommandBufferProjectileRenderer() {
    return *_systems.CommandBufferRenderer;
}
Activity LevelProjectiles::StartFlyingSwordSpawnerActivity(FlyingSwordSettings settings) {
    return _systems.FlyingSwords->StartSwordSpawnerActivity(std::move(settings));
}
void LevelProjectiles::SpawnLandedStaticBullet(const glm::mat4& pivot) {
    _systems.LandedBullets->Land(pivot);
}
EndingActivity LevelProjectiles::StartLandedAttachedBulletActivity(engine::Handle<engine::SceneObject> parent,
                                                                   const glm::mat4& localPivot) {
    return _systems.LandedBullets->Land(localPivot, parent);
}

}  // namespace game
