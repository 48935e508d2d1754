#pragma once
#include "hero/shots/BulletAbility.h"

// Abilities that decide where a shot goes when it meets somebody or something.
namespace game {

// Leaps to the nearest enemy whom it hasn't hit.
class EnemyRicochetBulletAbility final : public BulletAbility {
public:
    explicit EnemyRicochetBulletAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::EnemyRicochet) {}
    bool OnEnemyHit(BulletAct& bullet, const glm::vec3& point, std::int32_t hitHandlerId) override;

private:
    const IAbilityTarget* GetNextTarget(const BulletAct& bullet, std::int32_t hitHandlerId,
                                        float range) const;
};

// Flies through enemies and gets weaker.
class PenetrationBulletAbility final : public BulletAbility {
public:
    explicit PenetrationBulletAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::Penetration) {}
    bool OnEnemyHit(BulletAct& bullet, const glm::vec3& point, std::int32_t hitHandlerId) override;
};

// Flies through enemies as if they were air.
class BoomerangPenetrationAbility final : public BulletAbility {
public:
    explicit BoomerangPenetrationAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::BoomerangPenetration) {}
    bool OnEnemyHit(BulletAct&, const glm::vec3&, std::int32_t) override { return Held() == 0; }
};

class WallRicochetBulletAbility final : public BulletAbility {
public:
    explicit WallRicochetBulletAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::WallRicochet) {}
    bool OnWallHit(BulletAct& bullet, const glm::vec3& normal) override;
};

// Comes back to the hero from where it ends.
class BoomerangReturnAbility final : public BulletAbility {
public:
    using SpawnReturning = framework::Callback<void(const BulletAct& bullet, float damageFactor)>;

    BoomerangReturnAbility(ILevelCtx& level, SpawnReturning spawnReturning)
        : BulletAbility(level, PlayerAbilityId::BoomerangReturn),
          _spawnReturning(std::move(spawnReturning)) {}
    bool OnDisposeBullet(const BulletAct& bullet) override;

private:
    SpawnReturning _spawnReturning;
};

}  // namespace game
