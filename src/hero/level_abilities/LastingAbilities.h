#pragma once
#include "hero/level_abilities/LevelAbility.h"

// Abilities that set something up for the whole level.
namespace game {

// Everybody comes poisoned.
class RoomPoisonAbility final : public LevelAbility {
public:
    explicit RoomPoisonAbility(IPlayerCtx& player) : LevelAbility(player, PlayerAbilityId::ArmorPoison) {}
    void OnEnemyArrived(IAbilityTarget& enemy) override;
};

// Whoever comes near the hero catches fire.
class FlameAuraAbility final : public LastingAbility {
public:
    // owner: ends the fire.
    FlameAuraAbility(IPlayerCtx& player, framework::ADisposable& owner)
        : LastingAbility(player, PlayerAbilityId::ArmorFlame), _owner(owner) {}

protected:
    void Apply() override;

private:
    framework::ADisposable& _owner;
};

// Fire grows behind the hero as he walks.
class FirePlumeAbility final : public LastingAbility {
public:
    explicit FirePlumeAbility(IPlayerCtx& player) : LastingAbility(player, PlayerAbilityId::FirePlume) {}

protected:
    void Apply() override;
};

class FlyingSwordsAbility final : public LastingAbility {
public:
    explicit FlyingSwordsAbility(IPlayerCtx& player)
        : LastingAbility(player, PlayerAbilityId::FlyingSwords) {}

protected:
    void Apply() override;
};

// The hero is invulnerable from time to time.
class InvincibilityStarAbility final : public LastingAbility {
public:
    InvincibilityStarAbility(IPlayerCtx& player, PlayerAbilityId id) : LastingAbility(player, id) {}

protected:
    void Apply() override;
};

}  // namespace game
