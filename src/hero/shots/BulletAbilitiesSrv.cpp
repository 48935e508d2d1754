/*
 * Holds the shot abilities in one fixed list and passes each event of a shot through it. Spawning
 * and hit effects reach every ability, while the questions about enemies, walls and disposal stop
 * at the first that answers false. The list order therefore decides which ability wins and what
 * later ones see.
 */
#include "hero/shots/BulletAbilitiesSrv.h"

#include "hero/shots/HitEffects.h"
#include "hero/shots/HitReactions.h"
#include "hero/shots/ShotShapes.h"

namespace game {

BulletAbilitiesSrv::BulletAbilitiesSrv(ILevelCtx& level, SpawnReturning spawnReturning) {
    const auto add = [&]<class T>(std::unique_ptr<T> ability) { _abilities.push_back(std::move(ability)); };
    add(std::make_unique<ForwardShotBulletAbility>(level));
    add(std::make_unique<DiagonalShotBulletAbility>(level));
    add(std::make_unique<SideShotBulletAbility>(level));
    add(std::make_unique<BackShotBulletAbility>(level));
    add(std::make_unique<MultiShotBulletAbility>(level));  // repeats all before it
    add(std::make_unique<WallRicochetBulletAbility>(level));
    add(std::make_unique<BoomerangReturnAbility>(level, std::move(spawnReturning)));
    add(std::make_unique<EnemyRicochetBulletAbility>(level));   // rather leaps to the next one than flies on
    add(std::make_unique<BoomerangPenetrationAbility>(level));  // takes nothing from the shot
    add(std::make_unique<PenetrationBulletAbility>(level));
    add(std::make_unique<ArrowHeadShotAbility>(level));
    add(std::make_unique<ArrowPoisonAbility>(level));
    add(std::make_unique<ArrowFlameAbility>(level));
    add(std::make_unique<ArrowFreezeAbility>(level));
    add(std::make_unique<ArrowBoltAbility>(level));
}

// Defined here because the header only declares BulletAbility, and unique_ptr needs the whole type
// to delete it.
BulletAbilitiesSrv::~BulletAbilitiesSrv() = default;

const std::vector<BulletSpawnInfo>& BulletAbilitiesSrv::MakeShot(const BulletSpawnInfo& plain) {
    _shots.clear();
    // Each ability gets the same plain shot but also the list as earlier ones left it, so an
    // ability that repeats shots must come after those that add them.
    for (auto& ability : _abilities) ability->OnSpawnBullet(plain, _shots);
    return _shots;
}

bool BulletAbilitiesSrv::OnEnemyHit(BulletAct& bullet, const glm::vec3& point, std::int32_t hitHandlerId) {
    // The first false ends the search: a shot that leaps to another enemy doesn't also lose damage
    // to penetration.
    return std::ranges::all_of(
        _abilities, [&](auto& ability) { return ability->OnEnemyHit(bullet, point, hitHandlerId); });
}

bool BulletAbilitiesSrv::OnWallHit(BulletAct& bullet, const glm::vec3& normal) {
    return std::ranges::all_of(_abilities, [&](auto& ability) { return ability->OnWallHit(bullet, normal); });
}

bool BulletAbilitiesSrv::OnDisposeBullet(const BulletAct& bullet) {
    return std::ranges::all_of(_abilities, [&](auto& ability) { return ability->OnDisposeBullet(bullet); });
}

void BulletAbilitiesSrv::ApplyHitEffect(HitHandler& target) {
    for (auto& ability : _abilities) ability->ApplyHitEffect(target);
}

}  // namespace game
