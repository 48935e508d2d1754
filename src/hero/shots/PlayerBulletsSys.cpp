#include "hero/shots/PlayerBulletsSys.h"

#include <cfloat>

#include "configuration/constants/Layers.h"
#include "engine/core/Directions.h"
#include "engine/core/Rotations.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/ShotEffects.h"
#include "run/IJourneyCtx.h"
#include "run/hits/PushableHandlerCache.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

constexpr float LookAhead = 0.1f;    // metres
constexpr float OffTheWall = 0.01f;  // where a shot starts that bounces
constexpr float InEnemy = 0.05f;     // how deep a shot sticks

// Those that fly towards the camera stick out of the wall, so that one sees them.
float InWall(const glm::vec3& direction) {
    const float away = std::acos(std::clamp(direction.z, -1.0f, 1.0f)) / glm::pi<float>();
    return glm::mix(-0.6f, 0.8f, away);
}

}  // namespace

PlayerBulletsSys::PlayerBulletsSys(ILevelCtx& level, BulletAbilitiesSrv& abilities, ShotEffects& effects)
    : ABulletsSys(level),
      _level(level),
      _abilities(abilities),
      _effects(effects),
      _speed(level.JourneyCtx().PlayerBulletsSpeed()),
      _damage(level.JourneyCtx().PlayerDamageRange()) {}

void PlayerBulletsSys::CreateBullet(BulletSpawnInfo info, const std::string& view) {
    info.Position -= info.Direction * (_speed->Value() * info.PreciseDt);
    Shoot(info, view);
}

void PlayerBulletsSys::OnUpdate(float deltaTime) {
    const float step = deltaTime * _speed->Value();
    _targetsFound = false;
    CastRays(
        [&](const BulletAct& bullet) -> engine::Ray {
            if (!bullet.Enabled()) return {bullet.Pos, bullet.Dir, 0, 0};
            return {bullet.Pos - bullet.Dir * bullet.Behind, bullet.Dir, step + LookAhead + bullet.Behind,
                    Layers::MaskForPlayerProjectiles};
        },
        [&](BulletAct& bullet, const engine::RaycastHit& ahead) {
            const float lifetime = bullet.Timeout - deltaTime;
            const auto way = Meet(bullet, ahead, step);
            if (!way) return;
            if (lifetime <= 0) {
                _abilities.OnDisposeBullet(bullet);
                bullet.Dispose();
                return;
            }
            if (bullet.AngularSpeed * deltaTime > FLT_MIN)
                TurnToNearest(bullet, bullet.AngularSpeed * deltaTime);
            bullet.Pos += bullet.Dir * *way;
            bullet.DistancePassed += *way;
            bullet.Behind = std::min(bullet.Behind + *way, BulletAct::LookBehind);
            bullet.Timeout = lifetime;
        });
}

std::optional<float> PlayerBulletsSys::Meet(BulletAct& bullet, const engine::RaycastHit& hit, float step) {
    if (!hit.collider) return step;
    HitHandler* target = _level.HitHandlerCache().GetHitHandler(*hit.collider);
    if (!target) return MeetWall(bullet, hit, step);
    if (bullet.HasHit(target->GetId())) return step;
    return MeetEnemy(bullet, hit, *target, step);
}

std::optional<float> PlayerBulletsSys::MeetEnemy(BulletAct& bullet, const engine::RaycastHit& hit,
                                                 HitHandler& target, float step) {
    _abilities.ApplyHitEffect(target);
    bullet.RegisterHit(target.GetId());
    target.Hit({*_damage, bullet.DamageFactor, DamageType::Projectile, DamageElement::Physical, bullet.Dir});
    if (auto* pushable = _level.PushableHandlerCache().GetPushableHandler(*hit.collider)) {
        pushable->Push(bullet.Dir, _level.JourneyCtx().WeaponPushFactor() * bullet.DamageFactor);
    }
    bullet.Pos = hit.point;
    _effects.OnHit(hit.point, bullet.Dir, target.GetId());
    if (!_abilities.OnEnemyHit(bullet, hit.point, target.GetId())) return step;
    target.BulletLanded(GetBulletPivotMtx(bullet, hit.point, InEnemy));
    bullet.Dispose();
    return {};
}

std::optional<float> PlayerBulletsSys::MeetWall(BulletAct& bullet, const engine::RaycastHit& hit,
                                                float step) {
    if (!_abilities.OnWallHit(bullet, hit.normal)) {
        const float left = step - (hit.distance - bullet.Behind);
        bullet.Pos = hit.point + hit.normal * OffTheWall;
        bullet.Behind = 0;
        return std::max(0.0f, left);
    }
    const glm::mat4 pivot = GetBulletPivotMtx(bullet, hit.point, InWall(bullet.Dir));
    _effects.OnHit(hit.point, bullet.Dir, ShotEffects::Wall);
    if (_abilities.OnDisposeBullet(bullet)) _level.SpawnLandedStaticBullet(pivot);
    bullet.Dispose();
    return {};
}

void PlayerBulletsSys::TurnToNearest(BulletAct& bullet, float mostDegrees) {
    if (!_targetsFound) FindTargets();
    const auto nearest = std::ranges::min_element(
        _targets, {}, [&](const glm::vec3& target) { return glm::distance(target, bullet.Pos); });
    if (nearest == _targets.end()) return;
    bullet.Dir = engine::TurnedTowards(bullet.Dir, *nearest - bullet.Pos, mostDegrees);
}

void PlayerBulletsSys::FindTargets() {
    _targetsFound = true;
    _targets.clear();
    _level.IterateOverAbilityTargets(
        [this](IAbilityTarget& target) { _targets.push_back(target.Pivot()->Position()); });
}

glm::mat4 PlayerBulletsSys::GetBulletPivotMtx(const BulletAct& bullet, const glm::vec3& hitPoint,
                                              float depth) const {
    const glm::vec3 position = hitPoint + bullet.Dir * depth;
    const auto& view = ShotEffects::DefaultView(_level.JourneyCtx().GameCtx());
    const glm::quat rotation =
        engine::LookRotation(bullet.Dir) * glm::quat(glm::radians(view.ProjectileRotation));
    return glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation) *
           glm::scale(glm::mat4(1), view.ProjectileAspectScale);
}

}  // namespace game
