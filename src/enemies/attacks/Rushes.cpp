#include "enemies/attacks/Rushes.h"

#include <algorithm>

#include "configuration/view/AudioConfiguration.h"
#include "enemies/EnemyCtx.h"
#include "services/AudioSystem.h"
#include "services/IGameCtx.h"

namespace game {
namespace {

constexpr float TurnTime = 0.1f;  // seconds

}  // namespace

// ---- Charge ----

Step Charge::Attack(float duration) {
    constexpr float RunShare = 0.85f;  // of the swing
    if (glm::distance(PlayerPosition(), Pivot().Position()) > Configuration().ChargeTriggerDistance)
        co_return;
    const float cast = std::min(Parameters().CastTime, duration - TurnTime);
    const float swing =
        std::min(Configuration().ChargeDistance / Configuration().ChargeSpeed, (duration - cast) / 2);
    co_await LookAtPlayer(TurnTime);
    co_await Cast(cast, false);
    Game().Audio().PlaySound(&configuration::AudioConfiguration::Rush);
    {
        const While running(StartChargeAtPlayerAct(RunShare * swing));
        co_await Burst(1, swing);
    }
    co_await Wait(duration - cast - swing);
}

// Just ahead of him.
void Charge::Strike() {
    constexpr float Reach = 0.05f;  // metres
    Shoot(AtShotHeight(Pivot().Position() + Pivot().Forward() * Reach));
}

// As wide as what he runs over.
AttackLane Charge::Lane() const {
    AttackLane lane = AAttack::Lane();
    lane.Width = 2 * Enemy().EnemyView()->MeleeRadius();
    return lane;
}

Activity Charge::StartChargeAtPlayerAct(float duration) const {
    const glm::vec3 way = PlayerPosition() - Pivot().Position(), forward = Pivot().Forward();
    const float distance = Configuration().ChargeDistance;
    return Level().StartCharacterChargeAct(nullptr, Character(), distance / duration,
                                           {forward.x, 0, forward.z},
                                           std::min(glm::length(glm::vec2(way.x, way.z)), distance));
}

// ---- Whirlwind ----

Step Whirlwind::Attack(float duration) {
    constexpr float ShortestWhirl = 0.1f, SlowDown = 0.75f, Dizzy = 0.5f, SteerPeriod = 0.05f;  // seconds
    const float cast = std::min(Parameters().CastTime, duration - TurnTime);
    co_await LookAtPlayer(TurnTime);
    co_await Cast(cast, false);
    Game().Audio().PlaySound(&configuration::AudioConfiguration::Rush);
    {
        Heading().UpdateDirectionToPlayer();
        const auto direction = Heading().Direction();
        const While chasing(Level().StartCharacterChasePlayer(Character(), direction, direction->Val,
                                                              Configuration().WhirlwindSpeed));
        const While steering(Game().StartPulseAct(
            [this] { Heading().TurnToPlayer(Configuration().WhirlwindAngularSpeed * SteerPeriod); },
            SteerPeriod));
        const Finally ended([this] { EndBurst(); });
        Figure().StartAttack(Parameters().AnimationIndex, Enemy().EnemyView()->AnimationSettings.ChaseSpeed,
                             nullptr, nullptr);
        co_await Wait(std::max(ShortestWhirl, duration - cast));
        Figure().StopAttack();
        co_await Wait(SlowDown);
    }
    co_await Wait(Dizzy);
}

}  // namespace game
