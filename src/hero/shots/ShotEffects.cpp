#include "hero/shots/ShotEffects.h"

#include "abilities/PlayerAbilitiesComp.h"
#include "configuration/GameConfiguration.h"
#include "engine/core/Rotations.h"
#include "hero/PlayerView.h"
#include "meta/IMetaContext.h"
#include "profile/IMetaState.h"
#include "profile/items/EquipmentState.h"
#include "profile/items/Item.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float BetweenSounds = 0.1f;  // seconds, of shots side by side

const configuration::ViewConfiguration& View(const ILevelCtx& level) {
    return level.JourneyCtx().GameCtx().GameConfig().View();
}

AudioSystem& Audio(const ILevelCtx& level) { return level.JourneyCtx().GameCtx().Audio(); }

const configuration::ItemsConfiguration::Item& Weapon(const IGameCtx& game) {
    return game.MetaContext().State().Equipment().ActualWeapon()->Configuration();
}

}  // namespace

ShotEffects::ShotEffects(ILevelCtx& level, const PlayerView& player) : _level(level), _player(player) {}

const configuration::InstancedProjectileView& ShotEffects::DefaultView(const IGameCtx& game) {
    return game.GameConfig().View().Projectiles.GetInstancedView(Weapon(game).DefaultProjectile);
}

const configuration::InstancedProjectileView& ShotEffects::ViewOf(PlayerAbilityId element) const {
    const IGameCtx& game = _level.JourneyCtx().GameCtx();
    const auto& weapon = Weapon(game);
    const auto view = [&](const std::string& name) -> const auto& {
        return name.empty() ? DefaultView(game) : View(_level).Projectiles.GetInstancedView(name);
    };
    switch (element) {
        case PlayerAbilityId::PoisonTouch: return view(weapon.PoisonProjectile);
        case PlayerAbilityId::Blaze: return view(weapon.FireProjectile);
        case PlayerAbilityId::Freeze: return view(weapon.IceProjectile);
        case PlayerAbilityId::Bolt: return view(weapon.BoltProjectile);
        default: return DefaultView(game);
    }
}

const configuration::InstancedProjectileView& ShotEffects::GetInstancedProjectileView() const {
    return ViewOf(_level.JourneyCtx().LastPickedElementalAbility());
}

void ShotEffects::OnShot(const std::vector<BulletSpawnInfo>& shots) {
    Flash();
    const float speed = _level.JourneyCtx().PlayerBulletsSpeed()->Value();
    for (const BulletSpawnInfo& shot : shots) {
        if (shot.DistanceToEnable > 0) _later.push_back(_time + shot.DistanceToEnable / speed);
    }
}

void ShotEffects::OnUpdate(float deltaTime) {
    _time += deltaTime;
    std::erase_if(_later, [this](double when) {
        if (when > _time) return false;
        Flash();
        return true;
    });
}

void ShotEffects::Flash() {
    const auto abreast =
        _level.JourneyCtx().Abilities().GetAbility(configuration::PlayerAbilityId::ForwardShot) + 1;
    if (const auto& sound = GetInstancedProjectileView().ShotSound; !sound.empty()) {
        for (std::int32_t i = 0; i < abreast; ++i) {
            Audio(_level).PlaySound(sound, BetweenSounds * static_cast<float>(i));
        }
    }
    const auto& view = View(_level);
    if (_time - _lastFlash < view.VisualEffects.PlayerShotEffectInterval) return;
    _lastFlash = _time;
    const auto& weapon = view.Player.PlayerWeaponConfig;
    if (weapon.SpawnBulletEffect.empty()) return;
    const auto& bow = *_player.ProjectileSpawnPoint;
    _level.SpawnVisualEffect(weapon.SpawnBulletEffect, {.Position = bow.Position(),
                                                        .Rotation = engine::LookRotation(bow.Forward()),
                                                        .Scale = weapon.SpawnBulletEffectScale *
                                                                 glm::length(_player.Owner().LocalScale())});
}

void ShotEffects::OnHit(const glm::vec3& point, const glm::vec3& direction, std::int32_t hitHandlerId) {
    const auto& view = GetInstancedProjectileView();
    const bool isWall = hitHandlerId == Wall;
    if (const auto& sound = isWall ? view.ObstacleHitSound : view.TargetHitSound; !sound.empty()) {
        Audio(_level).PlaySound(sound);
    }
    const auto& effect = isWall ? view.ObstacleHitEffect : view.TargetHitEffect;
    if (effect.empty()) return;
    const auto [last, isFirst] = _lastHit.try_emplace(hitHandlerId, _time);
    if (!isFirst && _time - last->second < View(_level).VisualEffects.ProjectileHitEffectInterval) return;
    last->second = _time;
    const EffectPlace place{.Position = point, .Rotation = engine::LookRotation(direction)};
    _level.SpawnVisualEffect(effect, place);
    if (isWall) return;
    // The shot looks like the last element that was learned; here one sees the others, too.
    for (const auto element : {PlayerAbilityId::PoisonTouch, PlayerAbilityId::Blaze, PlayerAbilityId::Freeze,
                               PlayerAbilityId::Bolt}) {
        const auto& other = ViewOf(element).TargetHitEffect;
        if (_level.JourneyCtx().Abilities().GetAbility(element) > 0 && other != effect && !other.empty()) {
            _level.SpawnVisualEffect(other, place);
        }
    }
}

}  // namespace game
