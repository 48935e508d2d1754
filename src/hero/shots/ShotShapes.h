#pragma once
#include "hero/shots/BulletAbility.h"

// Abilities that add shots to each shot. L is the ability's level.
namespace game {

using Shots = std::vector<BulletSpawnInfo>;

// L + 1 side by side.
class ForwardShotBulletAbility final : public BulletAbility {
public:
    explicit ForwardShotBulletAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::ForwardShot) {}
    void OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) override;
};

// L to each side, evenly spread between ahead and aside.
class DiagonalShotBulletAbility final : public BulletAbility {
public:
    explicit DiagonalShotBulletAbility(ILevelCtx& level)
        : BulletAbility(level, PlayerAbilityId::DiagonalShots) {}
    void OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) override;
};

// L to the left and L to the right.
class SideShotBulletAbility final : public BulletAbility {
public:
    explicit SideShotBulletAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::SideShots) {}
    void OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) override;
};

class BackShotBulletAbility final : public BulletAbility {
public:
    explicit BackShotBulletAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::BackShot) {}
    void OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) override;
};

// L more behind each shot that the others make. They are there once they reach where it started.
class MultiShotBulletAbility final : public BulletAbility {
public:
    explicit MultiShotBulletAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::MultiShot) {}
    void OnSpawnBullet(const BulletSpawnInfo& first, Shots& shots) override;
};

}  // namespace game
