#pragma once
#include <memory>
#include <vector>

#include "hero/shots/BulletAct.h"

namespace game {

class BulletAbility;
class HitHandler;
class ILevelCtx;

// All abilities that change the hero's shots, in the order in which they are asked.
class BulletAbilitiesSrv {
public:
    // Sends a shot back to the hero from where `bullet` ended.
    using SpawnReturning = framework::Callback<void(const BulletAct& bullet, float damageFactor)>;

    BulletAbilitiesSrv(ILevelCtx& level, SpawnReturning spawnReturning);
    ~BulletAbilitiesSrv();

    // What the plain shot becomes: itself and all that abilities add to it. Valid until the next call.
    const std::vector<BulletSpawnInfo>& MakeShot(const BulletSpawnInfo& plain);

    // True: the shot ends here.
    bool OnEnemyHit(BulletAct& bullet, const glm::vec3& point, std::int32_t hitHandlerId);
    bool OnWallHit(BulletAct& bullet, const glm::vec3& normal);
    // True: it leaves an arrow.
    bool OnDisposeBullet(const BulletAct& bullet);
    void ApplyHitEffect(HitHandler& target);

private:
    std::vector<std::unique_ptr<BulletAbility>> _abilities;
    std::vector<BulletSpawnInfo> _shots;
};

}  // namespace game
