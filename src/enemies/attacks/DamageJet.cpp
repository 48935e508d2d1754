#include "enemies/attacks/DamageJet.h"

#include <algorithm>

#include "enemies/EnemyCtx.h"

namespace game {

Step DamageJet::Attack(float duration) {
    constexpr float TurnTime = 0.1f, Breath = 0.5f, ShortestJet = 0.1f;  // seconds
    if (glm::distance(PlayerPosition(), Pivot().Position()) > Reach()) co_return;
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
    return jet ? jet->SectorHeight : AAttack::Reach();
}

// Goes on when he is frozen, but not when he dies.
void DamageJet::Strike() {
    constexpr float Length = 100;  // metres; walls end it
    _jet = Shoot(AtShotHeight(Pivot().Position() + Pivot().Forward() * Length), _jetDuration);
    Enemy().DisposeOnDeath().AddDisposable(_jet);
}

}  // namespace game
