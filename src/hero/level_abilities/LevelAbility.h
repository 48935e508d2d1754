#pragma once
#include "hero/AHeroAbility.h"
#include "run/IPlayerCtx.h"

namespace game {

// An ability that acts on what happens in a level: it overrides what it answers to. LevelAbilitiesSrv tells
// all of them, also those that the hero doesn't hold: they find no parameters then.
class LevelAbility : public AHeroAbility {
public:
    // Half a second after the hero has come.
    virtual void OnLevelStarted() {}
    virtual void OnLevelCompleted() {}
    virtual void OnEnemyArrived(IAbilityTarget&) {}
    virtual void OnEnemyKilled(IAbilityTarget&) {}
    virtual void OnHitByEnemy(IAbilityTarget&) {}
    // It has gained a level during the fight.
    virtual void OnAbilityIncreased() {}

protected:
    LevelAbility(IPlayerCtx& player, PlayerAbilityId id)
        : AHeroAbility(player.LevelCtx(), id), _player(player) {}

    IPlayerCtx& _player;
};

// One that sets something up when the level begins, and again when it gets better.
class LastingAbility : public LevelAbility {
public:
    void OnLevelStarted() final { Apply(); }
    void OnAbilityIncreased() final { Apply(); }

protected:
    using LevelAbility::LevelAbility;
    virtual void Apply() = 0;
};

}  // namespace game
