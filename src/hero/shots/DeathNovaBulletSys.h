#pragma once
#include "configuration/view/ProjectilesViewConfiguration.h"
#include "hero/shots/ABulletsSys.h"

namespace game {

// Shots that burst out of somebody who has died. The first whom each meets ends it.
class DeathNovaBulletSys final : public ABulletsSys {
public:
    // Metres per second.
    DeathNovaBulletSys(ILevelCtx& level, float speed, const configuration::InstancedProjectileView& view);

    // explodeRadius: how far ahead of itself it strikes.
    void CreateDeathNovaBullet(BulletSpawnInfo info, float explodeRadius);
    void OnUpdate(float deltaTime) override;

private:
    void Strike(const BulletAct& bullet, const engine::RaycastHit& hit);

    ILevelCtx& _level;
    float _speed;
    const configuration::InstancedProjectileView& _view;
};

}  // namespace game
