/*
 * Combines the hero's or anybody's reduction sums for one kind of hit: Any counts for each kind,
 * and projectiles and collisions add their own.
 */
#include "run/stats/DamageReductionComp.h"

#include "engine/core/GameError.h"

namespace game {

float DamageReductionComp::GetCombined(DamageType type, const Sums& sums) const {
    using enum configuration::DamageReductionType;
    // With 0.1 for Any and 0.2 for Projectiles, a projectile gets 0.3 and a Default hit 0.1.
    const float any = Get(Any, sums);
    switch (type) {
        case DamageType::Default: return any;
        case DamageType::Projectile: return any + Get(Projectiles, sums);
        case DamageType::Collision: return any + Get(Collisions, sums);
    }
    throw engine::GameError("type");
}

}  // namespace game
