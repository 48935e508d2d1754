/*
 * Turns to the hero, winds up, then holds one long jet and rests. Strike leaves the jet in a
 * member, so that Attack can end it after the burst.
 */
#include "enemies/attacks/DamageJet.h"

#include <algorithm>

#include "enemies/EnemyCtx.h"
#include "engine/core/Directions.h"

namespace game {

Step DamageJet::Attack(float duration) {
    constexpr float TurnTime = 0.1f, Breath = 0.5f, ShortestJet = 0.1f;  // seconds
    // Out of reach, the attack ends at once without using its time.
    if (glm::distance(PlayerPosition(), Pivot().Position()) > Reach()) co_return;
    // With a duration of 3 and a CastTime of 1, the jet gets 1.5 s and the rest 0.5 s.
    const float cast = std::min(Parameters().CastTime, duration - Breath);
    _jetDuration = std::max(ShortestJet, duration - cast - Breath);
    co_await LookAtPlayer(TurnTime);
    co_await Cast(cast, false);
    {
        const Finally ended([this] { EndBurst(); });
        StartBurst(1, 1, nullptr);
        if (!Figure().IsAnimated()) Strike();
        co_await Wait(_jetDuration);
    }
    _jet.Dispose();
    co_await Wait(Breath);
}

float DamageJet::Reach() const {
    const auto* jet = Parameters().ProjectileBehaviour;
    // It must ask the base class: the Lane below calls Reach and would recurse.
    return jet ? jet->SectorHeight : AAttack::Lane().Reach;
}

// It burns through walls.
AttackLane DamageJet::Lane() const {
    AttackLane lane = AAttack::Lane();
    const auto& muzzle = Enemy().EnemyView()->ProjectileSpawnPoint;
    // The line starts at his pivot but the jet at the muzzle, so their flat distance is added.
    lane.Reach = Reach() + (muzzle ? glm::length(engine::Flat(muzzle->Position() - Pivot().Position())) : 0);
    lane.StopsAtWalls = false;
    return lane;
}

// Goes on when he is frozen, but not when he dies.
void DamageJet::Strike() {
    constexpr float Length = 100;  // metres; walls end it
    _jet = Shoot(AtShotHeight(Pivot().Position() + Pivot().Forward() * Length), _jetDuration);
    Enemy().DisposeOnDeath().AddDisposable(_jet);
}

}  // namespace game
