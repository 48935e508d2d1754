/*
 * Puts new shots into the pool, hands them to the projectile renderer, and tells whether a shot
 * starts inside an enemy.
 */
#include "hero/shots/ABulletsSys.h"

#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "combat/targets/LineOfSight.h"
#include "configuration/constants/Layers.h"

namespace game {

BulletAct* ABulletsSys::Shoot(const BulletSpawnInfo& info, const std::string& view) {
    // Refuses from 999 shots on, one below the constant.
    if (_bullets.Count() >= MAX_BULLETS_COUNT - 1) return nullptr;
    BulletAct* bullet = _bullets.GetFreeObject();
    if (!bullet) return nullptr;
    bullet->Reset(info, view);
    _projectiles.GraphicsProjectileRenderer().AddProjectile(framework::Lent<IProjectileView>(bullet), true);
    return bullet;
}

bool ABulletsSys::BeginsInSomebody(BulletAct& bullet, engine::RaycastHit& hit) {
    // The order matters: a shot that isn't enabled yet keeps IsFresh, so its single check happens
    // once it is.
    if (!bullet.Enabled() || !std::exchange(bullet.IsFresh, false)) return false;
    return FindAtStart(bullet.Pos, configuration::Constants::Layers::MaskEnemy, hit);
}

}  // namespace game
