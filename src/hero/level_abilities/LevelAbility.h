#pragma once
#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "run/IJourneyCtx.h"
#include "run/IPlayerCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {

// An ability that acts on what happens in a level: it overrides what it answers to. LevelAbilitiesSrv tells
// all of them, also those that the hero doesn't hold: they find no parameters then.
class LevelAbility {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    virtual ~LevelAbility() = default;

    // Half a second after the hero has come.
    virtual void OnLevelStarted() {}
    virtual void OnLevelCompleted() {}
    virtual void OnEnemyArrived(IAbilityTarget&) {}
    virtual void OnEnemyKilled(IAbilityTarget&) {}
    virtual void OnHitByEnemy(IAbilityTarget&) {}
    // It has gained a level during the fight.
    virtual void OnAbilityIncreased() {}

    PlayerAbilityId AbilityId() const { return _id; }

protected:
    LevelAbility(IPlayerCtx& player, PlayerAbilityId id) : _player(player), _id(id) {}

    ILevelCtx& Level() const { return _player.LevelCtx(); }
    IJourneyCtx& Journey() const { return Level().JourneyCtx(); }

    std::int32_t Held(PlayerAbilityId id) const { return Journey().Abilities().GetAbility(id); }
    std::int32_t Held() const { return Held(_id); }
    // Null when the ability isn't held.
    template <class TParameters>
    const TParameters* Parameters() const {
        return ParametersOf<TParameters>(_id);
    }
    template <class TParameters>
    const TParameters* ParametersOf(PlayerAbilityId id) const {
        return Journey().GameCtx().AbilitiesService().GetParameters<TParameters>(id, Journey().Abilities());
    }

    IPlayerCtx& _player;

private:
    PlayerAbilityId _id;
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
