#include "hero/shots/ABulletsSys.h"

#include "combat/projectiles/InstancedProjectileRendererService.h"

namespace game {

BulletAct* ABulletsSys::Shoot(const BulletSpawnInfo& info, const std::string& view) {
    if (_bullets.Count() >= MAX_BULLETS_COUNT - 1) return nullptr;
    BulletAct* bullet = _bullets.GetFreeObject();
    if (!bullet) return nullptr;
    bullet->Reset(info, view);
    _projectiles.GraphicsProjectileRenderer().AddProjectile(framework::Lent<IProjectileView>(bullet), true);
    return bullet;
}

}  // namespace game
