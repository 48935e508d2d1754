/*
 * Decides whether a shot goes on after it meets an enemy or a wall, or sends one back when it
 * ends. True leaves the outcome to the next ability; false keeps the shot flying or, at disposal,
 * leaves no arrow. Leaps and wall bounces share the counter Bounce, so each uses up the other's
 * allowance.
 */
#include "hero/shots/HitReactions.h"

namespace game {
namespace {

constexpr std::int32_t MostBounces = 3;  // of all kinds together, for those without a limit of their own
constexpr float LeastRange = 0.1f, DefaultRange = 5;

}  // namespace

bool EnemyRicochetBulletAbility::OnEnemyHit(BulletAct& bullet, const glm::vec3& point,
                                            std::int32_t hitHandlerId) {
    const auto* parameters = Parameters<EnemyRicochetParameters>();
    // With Bounces 2, a shot that has bounced off one wall can leap only once more.
    if (!parameters || bullet.Bounce >= parameters->Bounces) return true;
    const IAbilityTarget* next = GetNextTarget(bullet, hitHandlerId, parameters->Range);
    if (!next) return true;
    const glm::vec3 way = next->Pivot()->Position() - point;
    // Directly above or below there is no level direction, and normalizing a zero vector would
    // give NaN.
    if (way.x == 0 && way.z == 0) return true;
    bullet.Dir = glm::normalize(glm::vec3(way.x, 0, way.z));
    bullet.DamageFactor *= parameters->DamageFactor;
    ++bullet.Bounce;
    return false;
}

const IAbilityTarget* EnemyRicochetBulletAbility::GetNextTarget(const BulletAct& bullet,
                                                                std::int32_t hitHandlerId,
                                                                float range) const {
    // A range of 0.1 or less counts as not set and becomes 5 metres.
    if (range <= LeastRange) range = DefaultRange;
    for (const ClosestTarget& closest : Level().PickClosestTargets(hitHandlerId)) {
        // Stopping here relies on the targets coming sorted by distance, nearest first.
        if (closest.Distance >= range) break;
        if (!closest.Visible || !closest.Target->Pivot()) continue;
        const auto handler = closest.Target->HitHandler();
        if (handler && !bullet.HasHit(handler->GetId())) return closest.Target;
    }
    return nullptr;
}

bool PenetrationBulletAbility::OnEnemyHit(BulletAct& bullet, const glm::vec3&, std::int32_t) {
    const auto* parameters = Parameters<PenetrationParameters>();
    // Reads Bounce without raising it, so passing through enemies doesn't use up the limit.
    if (!parameters || bullet.Bounce >= MostBounces) return true;
    // The loss multiplies: a factor of 0.5 leaves 0.5 after the first enemy and 0.25 after the
    // second.
    bullet.DamageFactor *= parameters->DamageFactor;
    return false;
}

bool WallRicochetBulletAbility::OnWallHit(BulletAct& bullet, const glm::vec3& normal) {
    if (Held() == 0 || bullet.Bounce >= MostBounces) return true;
    ++bullet.Bounce;
    bullet.Dir = glm::normalize(glm::reflect(bullet.Dir, normal));
    bullet.ForgetHits();
    return false;
}

bool BoomerangReturnAbility::OnDisposeBullet(const BulletAct& bullet) {
    const auto* parameters = Parameters<PenetrationParameters>();
    if (!parameters) return true;
    // The returning shot starts from the damage factor left at the end, so earlier losses carry
    // over.
    _spawnReturning(bullet, bullet.DamageFactor * parameters->DamageFactor);
    return false;
}

}  // namespace game
