#include "enemies/attacks/Spread.h"

#include <algorithm>

#include "enemies/EnemyCtx.h"
#include "engine/core/Directions.h"
#include "engine/services/Platform.h"

namespace game {
namespace {

constexpr float Gap = 0.45f;  // of a shot's share of the fan, on each side

float Around(float reach) { return engine::Platform::Chance().Range(-reach, reach); }

// Degrees from the middle. The dead sector lies around it.
float PickAngle(const configuration::EnemiesTable::Attack& row, std::int32_t shot, std::int32_t count) {
    const float share = row.SpreadSector / static_cast<float>(count);
    const float from = -row.SpreadSector / 2 + share * static_cast<float>(shot);
    const float angle = engine::Platform::Chance().Range(from + Gap * share, from + (1 - Gap) * share);
    const float dead = row.SpreadDeadSector / 2;
    return angle != 0 && std::abs(angle) < dead ? std::copysign(dead, angle) : angle;
}

}  // namespace

Step Spread::Attack(float duration) {
    const float cast = std::min(Parameters().CastTime, duration);
    co_await Cast(cast, true);
    co_await Burst(1, duration - cast);
    const float waves =
        Configuration().SpreadWavesDelay * static_cast<float>(Configuration().SpreadWaves - 1);
    if (waves > 0) co_await Wait(waves);
}

void Spread::Strike() {
    const Fan fan{MakeShot(AtShotHeight(Pivot().Position()), AtShotHeight(PlayerPosition())),
                  &Configuration(), &Enemy().EnemyConfig(), std::max(1, Parameters().ProjectilesCount)};
    if (fan.shot.Behaviour) Fire(Level(), Game(), fan, Configuration().SpreadWaves);
}

// The waves go on when he dies meanwhile, and end with the level.
void Spread::Fire(ILevelCtx& level, IGameCtx& game, const Fan& fan, std::int32_t waves) {
    const auto& row = *fan.row;
    const glm::vec3 way = fan.shot.To - fan.shot.From;
    for (std::int32_t i = 0; i < fan.count; ++i) {
        ProjectileSpawn shot = fan.shot;
        glm::vec3 turned = engine::Turned(way, PickAngle(row, i, fan.count));
        if (i < static_cast<std::int32_t>(row.AttackAngles.size())) {
            const float length = glm::length(way);
            if (length > 0) turned *= (length + Around(row.SpreadDepthRandomOffset)) / length;
            shot.From += glm::vec3(Around(row.SpreadSpawnPointRandomOffset), 0,
                                   Around(row.SpreadSpawnPointRandomOffset));
        }
        shot.To = shot.From + turned;
        Launch(level, row, *fan.enemy, std::move(shot));
    }
    if (waves <= 1) return;
    level.Owner().AddDisposable(game.StartWaitAct(
        [&level, &game, fan, waves] { Fire(level, game, fan, waves - 1); }, row.SpreadWavesDelay));
}

}  // namespace game
