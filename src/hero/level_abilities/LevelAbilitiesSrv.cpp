#include "hero/level_abilities/LevelAbilitiesSrv.h"

#include "configuration/GameConfiguration.h"
#include "hero/level_abilities/BodyAbilities.h"
#include "hero/level_abilities/CirclingAbility.h"
#include "hero/level_abilities/FightAbilities.h"
#include "hero/level_abilities/LastingAbilities.h"
#include "hero/level_abilities/TalentAbilities.h"

namespace game {

using Id = configuration::PlayerAbilityId;

// Things that circle around the hero; what they do follows from their parameters.
template <class TParameters>
static auto Sphere(IPlayerCtx& player, Id id, const std::string& view) {
    return std::make_unique<CirclingAbility<TParameters>>(player, id, &IPlayerCtx::StartDamageSphereActivity,
                                                          view);
}
template <class TParameters>
static auto Sword(IPlayerCtx& player, Id id, const std::string& view) {
    return std::make_unique<CirclingAbility<TParameters>>(player, id, &IPlayerCtx::StartRotatingSwordActivity,
                                                          view);
}

LevelAbilitiesSrv::LevelAbilitiesSrv(IPlayerCtx& player) {
    const auto& views = player.LevelCtx().JourneyCtx().GameCtx().GameConfig().View().Player;
    const auto add = [&]<class T>(std::unique_ptr<T> ability) { _abilities.push_back(std::move(ability)); };
    add(std::make_unique<RoomPoisonAbility>(player));
    add(std::make_unique<FlameAuraAbility>(player, *this));
    add(std::make_unique<ExplosionDamageAbility>(player));
    add(std::make_unique<ExplosionFreezeAbility>(player));
    add(std::make_unique<FreezeAttackersAbility>(player));
    add(std::make_unique<ShockAttackersAbility>(player));
    add(std::make_unique<BloodthirstAbility>(player));
    add(Sphere<DamageSphereBoltParameters>(player, Id::BoltCircle, views.SphereBoltProjectile));
    add(Sphere<DamageSphereFireParameters>(player, Id::FireCircle, views.SphereFireProjectile));
    add(Sphere<DamageSphereIceParameters>(player, Id::IceCircle, views.SphereIceProjectile));
    add(Sphere<DamageSpherePoisonParameters>(player, Id::PoisonCircle, views.SpherePoisonProjectile));
    add(Sword<RotatingSwordBoltParameters>(player, Id::BoltSword, views.SwordBoltProjectile));
    add(Sword<RotatingSwordFireParameters>(player, Id::FireSword, views.SwordFireProjectile));
    add(Sword<RotatingSwordIceParameters>(player, Id::IceSword, views.SwordIceProjectile));
    add(Sword<RotatingSwordPoisonParameters>(player, Id::PoisonSword, views.SwordPoisonProjectile));
    add(std::make_unique<CirclingAbility<ShieldGuardParameters>>(
        player, Id::ShieldGuard, &IPlayerCtx::StartRotatingShieldGuardActivity, views.ShieldProjectile));
    add(std::make_unique<DeathNovaAbility>(player));
    add(std::make_unique<WaterWalkAbility>(player));
    add(std::make_unique<ThroughTheWallAbility>(player));
    add(std::make_unique<DwarfAbility>(player));
    add(std::make_unique<GiantAbility>(player));
    add(std::make_unique<ExtraLifeAbility>(player));
    add(std::make_unique<InvincibilityStarAbility>(player, Id::InvincibilityStar));
    add(std::make_unique<TalentPayday>(player));
    add(std::make_unique<TalentSecondWind>(player));
    add(std::make_unique<TalentBountyHunter>(player));
    add(std::make_unique<InvincibilityStarAbility>(player, Id::Hero7_InvincibilityStar));
    add(std::make_unique<FlyingSwordsAbility>(player));
    add(std::make_unique<FirePlumeAbility>(player));
}

LevelAbilitiesSrv::~LevelAbilitiesSrv() = default;

void LevelAbilitiesSrv::OnLevelStarted() {
    for (auto& ability : _abilities) ability->OnLevelStarted();
}
void LevelAbilitiesSrv::OnLevelCompleted() {
    for (auto& ability : _abilities) ability->OnLevelCompleted();
}
void LevelAbilitiesSrv::OnEnemyArrived(IAbilityTarget& enemy) {
    for (auto& ability : _abilities) ability->OnEnemyArrived(enemy);
}
void LevelAbilitiesSrv::OnEnemyKilled(IAbilityTarget& enemy) {
    for (auto& ability : _abilities) ability->OnEnemyKilled(enemy);
}
void LevelAbilitiesSrv::OnHitByEnemy(IAbilityTarget& enemy) {
    for (auto& ability : _abilities) ability->OnHitByEnemy(enemy);
}
void LevelAbilitiesSrv::OnAbilityIncreased(configuration::PlayerAbilityId ability) {
    for (auto& one : _abilities) {
        if (one->AbilityId() == ability) one->OnAbilityIncreased();
    }
}

}  // namespace game
