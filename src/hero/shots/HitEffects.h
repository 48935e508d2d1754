/*
 * Declares the abilities that override only ApplyHitEffect; for spawning, enemies, walls and
 * disposal they keep the defaults, so they never change a shot's path.
 */
#pragma once
#include "hero/shots/BulletAbility.h"

// Abilities that do something more to whom a shot hits.
namespace game {

// Registered under HeadShot, but its effect also looks up WeaponHeadShot.
class ArrowHeadShotAbility final : public BulletAbility {
public:
    explicit ArrowHeadShotAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::HeadShot) {}
    void ApplyHitEffect(HitHandler& target) override;
};

// Works on each hit without a roll of chance.
class ArrowPoisonAbility final : public BulletAbility {
public:
    explicit ArrowPoisonAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::PoisonTouch) {}
    void ApplyHitEffect(HitHandler& target) override;
};

// Like poison it needs no luck, but it also passes on a duration.
class ArrowFlameAbility final : public BulletAbility {
public:
    explicit ArrowFlameAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::Blaze) {}
    void ApplyHitEffect(HitHandler& target) override;
};

class ArrowFreezeAbility final : public BulletAbility {
public:
    explicit ArrowFreezeAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::Freeze) {}
    void ApplyHitEffect(HitHandler& target) override;
};

// Rolls a chance, then starts from the target with a radius and a number of targets.
class ArrowBoltAbility final : public BulletAbility {
public:
    explicit ArrowBoltAbility(ILevelCtx& level) : BulletAbility(level, PlayerAbilityId::Bolt) {}
    void ApplyHitEffect(HitHandler& target) override;
};

}  // namespace game
