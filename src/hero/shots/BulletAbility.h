#pragma once
#include "abilities/AbilitiesService.h"
#include "abilities/AbilityParameters.h"
#include "hero/shots/BulletAct.h"
#include "run/IJourneyCtx.h"
#include "run/level/ILevelCtx.h"
#include "services/IGameCtx.h"

namespace game {

// What an ability does to the hero's shots: it overrides what it has a say in. BulletAbilitiesSrv asks all of
// them each time, also those that the hero doesn't hold.
class BulletAbility {
public:
    using PlayerAbilityId = configuration::PlayerAbilityId;

    virtual ~BulletAbility() = default;

    // Adds shots to one that is about to leave; `first` is the plain one.
    virtual void OnSpawnBullet(const BulletSpawnInfo& /*first*/, std::vector<BulletSpawnInfo>& /*shots*/) {}
    // The shot has hit somebody for the first time. False: it flies on, and nobody else is asked.
    virtual bool OnEnemyHit(BulletAct&, const glm::vec3& /*point*/, std::int32_t /*hitHandlerId*/) {
        return true;
    }
    // False: it flies on.
    virtual bool OnWallHit(BulletAct&, const glm::vec3& /*normal*/) { return true; }
    // It ends at a wall or by its age. False: no arrow sticks there.
    virtual bool OnDisposeBullet(const BulletAct&) { return true; }
    // Before the damage.
    virtual void ApplyHitEffect(HitHandler&) {}

protected:
    BulletAbility(ILevelCtx& level, PlayerAbilityId id) : _level(level), _id(id) {}

    std::int32_t Level() const { return _level.JourneyCtx().Abilities().GetAbility(_id); }
    // Null when the ability isn't held.
    template <class TParameters>
    const TParameters* Parameters() const {
        return ParametersOf<TParameters>(_id);
    }
    template <class TParameters>
    const TParameters* ParametersOf(PlayerAbilityId id) const {
        const IJourneyCtx& journey = _level.JourneyCtx();
        return journey.GameCtx().AbilitiesService().GetParameters<TParameters>(id, journey.Abilities());
    }

    ILevelCtx& _level;

private:
    PlayerAbilityId _id;
};

}  // namespace game
