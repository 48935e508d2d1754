#include "hero/shots/PlayerBoomerangReturnBulletsSys.h"

#include "configuration/constants/Layers.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/ShotEffects.h"
#include "run/IJourneyCtx.h"

namespace game {
namespace {

constexpr float Reach = 0.1f;  // metres

}  // namespace

PlayerBoomerangReturnBulletsSys::PlayerBoomerangReturnBulletsSys(ILevelCtx& level,
                                                                 engine::Handle<engine::SceneObject> pivot,
                                                                 BulletAbilitiesSrv& abilities,
                                                                 ShotEffects& effects)
    : ABulletsSys(level), _level(level), _pivot(pivot), _abilities(abilities), _effects(effects) {}

void PlayerBoomerangReturnBulletsSys::CreateBoomerangReturnBullet(const glm::vec3& position, float timeout,
                                                                  float damageFactor,
                                                                  const std::string& view) {
    const glm::vec3 way = _pivot->Position() - position;
    if (way == glm::vec3(0)) return;
    BulletSpawnInfo info;
    info.Position = position;
    info.Direction = way;
    info.Timeout = timeout;
    info.DamageFactor = damageFactor;
    Shoot(info, view);
}

void PlayerBoomerangReturnBulletsSys::OnUpdate(float deltaTime) {
    const float step = deltaTime * _level.JourneyCtx().PlayerBulletsSpeed()->Value();
    CastRays(
        [&](const BulletAct& bullet) -> engine::Ray {
            return {bullet.Pos, bullet.Dir, step + Reach,
                    configuration::Constants::Layers::MaskForPlayerProjectiles};
        },
        [&](BulletAct& bullet, const engine::RaycastHit& hit) {
            HitHandler* target =
                hit.collider ? _level.HitHandlerCache().GetHitHandler(*hit.collider) : nullptr;
            if (target) {
                HitOnce(bullet, hit, *target);
            } else if (hit.collider) {
                _effects.OnHit(hit.point, bullet.Dir, ShotEffects::Wall);
                bullet.Dispose();
                return;
            }
            const glm::vec3 way = _pivot->Position() - bullet.Pos;
            const float distance = glm::length(way);
            if (step >= distance) {
                bullet.Dispose();
                return;
            }
            bullet.Dir = way / distance;
            bullet.Pos += bullet.Dir * step;
            bullet.Timeout -= deltaTime;
        });
}

void PlayerBoomerangReturnBulletsSys::HitOnce(BulletAct& bullet, const engine::RaycastHit& hit,
                                              HitHandler& target) {
    if (bullet.HasHit(target.GetId())) return;
    _abilities.ApplyHitEffect(target);
    bullet.RegisterHit(target.GetId());
    target.Hit({*_level.JourneyCtx().PlayerDamageRange(), bullet.DamageFactor, DamageType::Projectile,
                DamageElement::Physical, bullet.Dir});
    _effects.OnHit(hit.point, bullet.Dir, target.GetId());
}

}  // namespace game
