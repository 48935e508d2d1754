#include "hero/level_abilities/LevelAbilitiesSrv.h"

#include "configuration/GameConfiguration.h"
#include "hero/level_abilities/BodyAbilities.h"
#include "hero/level_abilities/CirclingAbility.h"
#include "hero/level_abilities/FightAbilities.h"
#include "hero/level_abilities/LastingAbilities.h"
#include "hero/level_abilities/TalentAbilities.h"

namespace game {

using Id = configuration::PlayerAbilityId;

LevelAbilitiesSrv::LevelAbilitiesSrv(IPlayerCtx& player) {
    const auto add = [&]<class T>(std::unique_ptr<T> ability) { _abilities.push_back(std::move(ability)); };
    add(std::make_unique<RoomPoisonAbility>(player));
    add(std::make_unique<FlameAuraAbility>(player, *this));
    add(std::make_unique<ExplosionDamageAbility>(player));
    add(std::make_unique<ExplosionFreezeAbility>(player));
    add(std::make_unique<FreezeAttackersAbility>(player));
    add(std::make_unique<ShockAttackersAbility>(player));
    add(std::make_unique<BloodthirstAbility>(player));
    AddCircling(player);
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

void LevelAbilitiesSrv::AddCircling(IPlayerCtx& player) {
    const auto& views = player.LevelCtx().JourneyCtx().GameCtx().GameConfig().View().Player;
    const auto add = [&]<class TParameters>(std::type_identity<TParameters>, Id id, auto circle,
                                            const std::string& view) {
        _abilities.push_back(std::make_unique<CirclingAbility<TParameters>>(player, id, circle, view));
    };
    constexpr auto Spheres = &IPlayerCtx::StartDamageSphereActivity;
    add(std::type_identity<DamageSphereBoltParameters>(), Id::BoltCircle, Spheres,
        views.SphereBoltProjectile);
    add(std::type_identity<DamageSphereFireParameters>(), Id::FireCircle, Spheres,
        views.SphereFireProjectile);
    add(std::type_identity<DamageSphereIceParameters>(), Id::IceCircle, Spheres, views.SphereIceProjectile);
    add(std::type_identity<DamageSpherePoisonParameters>(), Id::PoisonCircle, Spheres,
        views.SpherePoisonProjectile);
    constexpr auto Swords = &IPlayerCtx::StartRotatingSwordActivity;
    add(std::type_identity<RotatingSwordBoltParameters>(), Id::BoltSword, Swords, views.SwordBoltProjectile);
    add(std::type_identity<RotatingSwordFireParameters>(), Id::FireSword, Swords, views.SwordFireProjectile);
    add(std::type_identity<RotatingSwordIceParameters>(), Id::IceSword, Swords, views.SwordIceProjectile);
    add(std::type_identity<RotatingSwordPoisonParameters>(), Id::PoisonSword, Swords,
        views.SwordPoisonProjectile);
    add(std::type_identity<ShieldGuardParameters>(), Id::ShieldGuard,
        &IPlayerCtx::StartRotatingShieldGuardActivity, views.ShieldProjectile);
}

LevelAbilitiesSrv::~LevelAbilitiesSrv() = default;

void LevelAbilitiesSrv::OnLevelStarted() {
    for (auto& ability : _abilities) ability->OnLevelStarted();
}
void LevelAbilitiesSrv::OnLevelCompleted() {
    for (auto& ability : _abilities) ability->OnLevelCompleted();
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
