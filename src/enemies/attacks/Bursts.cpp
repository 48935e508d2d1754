/*
 * Attacks that share one plan: Attack splits its duration into a cast, for some a focus, and a
 * burst, and the burst calls Strike for its shots. They differ in where Strike aims and in when
 * that aim is settled: anew for each shot, once after the cast, by the way he faces, or by fixed
 * angles.
 */
#include "enemies/attacks/Bursts.h"

#include <algorithm>

#include "configuration/constants/Layers.h"
#include "engine/physics/Physics.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

namespace Layers = configuration::Constants::Layers;

}  // namespace

// ---- BurstAtPlayer ----

Step BurstAtPlayer::Attack(float duration) {
    // Capped, so that the burst never gets a negative time when the row's CastTime is longer than
    // the attack.
    const float cast = std::min(Parameters().CastTime, duration);
    // With a duration of 2 and a cast of 0.5, the burst gets 1.5 s, or 0.75 s with a telegraph.
    const float burst = (duration - cast) * (Configuration().DirectionTelegraph ? 0.5f : 1);
    co_await Cast(cast, true);
    // The turning inside Cast ended with it, so it is started again for the burst.
    const While looking(StartLookAtPlayerAct());
    co_await Burst(Parameters().ProjectilesCount, burst);
}

void BurstAtPlayer::Strike() { Shoot(AtShotHeight(PlayerPosition())); }

// ---- BurstInPlayerZone ----

Step BurstInPlayerZone::Attack(float duration) {
    const float cast = std::min(Parameters().CastTime, duration);
    const float burst = (duration - cast) * (Configuration().DirectionTelegraph ? 0.5f : 1);
    co_await Cast(cast, true);
    // Settled after the cast and before the first strike, so the hero can leave the zone while the
    // shots still fall there.
    _zone = AtShotHeight(PlayerPosition());
    co_await Burst(Parameters().ProjectilesCount, burst);
}

void BurstInPlayerZone::Strike() {
    // The disc lies flat: its y becomes z, and the height of the shot stays. A point (0.5, -0.5)
    // with a radius of 2 lands 1 m along x and -1 m along z from the centre.
    const glm::vec2 offset = engine::Platform::Chance().InUnitDisc() * Configuration().PlayerZoneRadius;
    Shoot(_zone + glm::vec3(offset.x, 0, offset.y));
}

// ---- BurstInDirection, Spiral ----

Step BurstInDirection::Attack(float duration) {
    constexpr float ShortestBurst = 0.1f;  // seconds
    const float cast = std::min(Parameters().CastTime, duration);
    float focus = 0, burst = duration - cast;
    if (Configuration().DirectionTelegraph) {
        // Of 1.5 s after the cast, a freeze of 0.6 leaves 0.9 for the burst. A freeze of 1.5 or
        // more takes it all, and the burst still gets its 0.1 s on top.
        focus = std::min(burst, Parameters().AimedFreezeDuration);
        burst = std::max(ShortestBurst, burst - focus);
    }
    co_await Cast(cast, true);
    co_await Focus(focus);
    co_await Burst(Parameters().ProjectilesCount, burst);
}

// As far as the hero is.
void BurstInDirection::Strike() {
    // Nothing turns him to the hero after the cast, so he shoots where he faced then; only the
    // distance follows the hero.
    const glm::vec3 position = Pivot().Position();
    Shoot(AtShotHeight(position + Pivot().Forward() * glm::distance(PlayerPosition(), position)));
}

// ---- FixedAngle ----

Step FixedAngle::Attack(float duration) {
    const float cast = std::min(Parameters().CastTime, duration);
    float focus = 0, burst = duration - cast;
    // Both get half: 1.6 s become 0.8 and 0.8. Without a telegraph the focus stays 0 and Focus
    // returns at once.
    if (Configuration().DirectionTelegraph) focus = burst = burst / 2;
    co_await Cast(cast, true);
    co_await Focus(focus);
    co_await Burst(Parameters().ProjectilesCount, burst);
}

void FixedAngle::Strike() {
    // One strike shoots at all angles, so three angles and two projectiles make six shots. 0
    // degrees points along x and 90 along z, however he is turned.
    for (const float angle : Configuration().AttackAngles) {
        const float turn = glm::radians(angle);
        const glm::vec3 way = glm::vec3(std::cos(turn), 0, std::sin(turn)) * Configuration().ChargeDistance;
        Shoot(AtShotHeight(Pivot().Position() + way));
    }
}

// ---- Pinpoint ----

Step Pinpoint::Attack(float duration) {
    const float cast = std::min(Parameters().CastTime, duration);
    co_await Cast(cast, true);
    co_await Burst(Parameters().ProjectilesCount, duration - cast);
}

void Pinpoint::Strike() {
    constexpr int Tries = 20;
    constexpr float SearchRadius = 3, FreeRadius = 0.9f, BehindTarget = 1;  // metres
    const glm::vec3 from = AtShotHeight(Pivot().Position()), hero = AtShotHeight(PlayerPosition());
    // A cell is good if no border lies on the way or 1 m behind it, and no obstacle within 0.9 m
    // of it. One slot in `found` is enough, as only none or some matters.
    const auto isGood = [&](const glm::vec3& cell) {
        const glm::vec3 way = AtShotHeight(cell) - from;
        engine::RaycastHit hit;
        engine::Collider* found[1];
        const auto& physics = engine::Physics::Get();
        return !physics.Raycast({from, way, glm::length(way) + BehindTarget, Layers::MaskBorders}, hit) &&
               physics.OverlapSphere(from + way, FreeRadius, Layers::MaskAnyObstacle, found) == 0;
    };
    for (int i = 0; i < Tries; ++i) {
        // Width is a share of a quarter turn, 0.5 being 45 degrees; length is a share of the way
        // to the hero, so 1.2 at 5 m lands 6 m away.
        const float turn =
            configuration::PeekRandom(Configuration().PinpointWidth, engine::Platform::Chance()) *
            glm::radians(90.0f);
        const float length =
            configuration::PeekRandom(Configuration().PinpointLength, engine::Platform::Chance());
        const glm::vec3 centre = from + glm::angleAxis(turn, glm::vec3(0, 1, 0)) * (hero - from) * length;
        const auto cells = Level().PickValidPointsWithinLevel(centre, 0, SearchRadius);
        const auto cell = std::find_if(cells.begin(), cells.end(), isGood);
        // Each try draws a new centre. After 20 without a good cell this strike shoots nothing,
        // yet still counts as one of the burst.
        if (cell == cells.end()) continue;
        Shoot(AtShotHeight(*cell));
        return;
    }
}

}  // namespace game
