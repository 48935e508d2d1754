#pragma once
#include "hero/level_abilities/LevelAbility.h"

// Abilities that answer to blows and deaths.
namespace game {

// Who dies explodes.
class ExplosionDamageAbility final : public LevelAbility {
public:
    explicit ExplosionDamageAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::DeathBomb) {}
    void OnEnemyKilled(IAbilityTarget& enemy) override;
};

// Who dies may freeze those around him.
class ExplosionFreezeAbility final : public LevelAbility {
public:
    explicit ExplosionFreezeAbility(IPlayerCtx& player)
        : LevelAbility(player, PlayerAbilityId::ChillingBlast) {}
    void OnEnemyKilled(IAbilityTarget& enemy) override;
};

// Who dies sends out shots in all directions.
class DeathNovaAbility final : public LevelAbility {
public:
    explicit DeathNovaAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::DeathNova) {}
    void OnEnemyKilled(IAbilityTarget& enemy) override;
};

// Each kill heals.
class BloodthirstAbility final : public LevelAbility {
public:
    explicit BloodthirstAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::Bloodthirst) {}
    void OnEnemyKilled(IAbilityTarget& enemy) override;
};

// Who hits the hero may freeze.
class FreezeAttackersAbility final : public LevelAbility {
public:
    explicit FreezeAttackersAbility(IPlayerCtx& player)
        : LevelAbility(player, PlayerAbilityId::ArmorFreeze) {}
    void OnHitByEnemy(IAbilityTarget& enemy) override;
};

// Who hits the hero may be struck by lightning.
class ShockAttackersAbility final : public LevelAbility {
public:
    explicit ShockAttackersAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::ArmorBolt) {}
    void OnHitByEnemy(IAbilityTarget& enemy) override;
};

}  // namespace game
