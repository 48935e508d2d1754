#pragma once
#include "hero/AHeroAbility.h"
#include "hero/shots/BulletAct.h"

namespace game {

// What an ability does to the hero's shots: it overrides what it has a say in. BulletAbilitiesSrv asks all of
// them each time, also those that the hero doesn't hold.
class BulletAbility : public AHeroAbility {
public:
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
    using AHeroAbility::AHeroAbility;
};

}  // namespace game
