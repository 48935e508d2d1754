/*
 * Measures a frame of 50, 200 or 999 hero projectiles inside a started run. One step first tops
 * the flock up to the benchmark's argument, then moves the bullets, then updates the renderer that
 * draws them. The same step warms the scene up and fills the timed loop, and allocations are
 * counted over the timed part alone.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "RunningGame.h"
#include "abilities/PlayerAbilitiesComp.h"
#include "combat/projectiles/InstancedProjectileRendererService.h"
#include "engine/core/Directions.h"
#include "hero/PlayerView.h"
#include "hero/shots/BulletAbilitiesSrv.h"
#include "hero/shots/PlayerBulletsSys.h"
#include "hero/shots/ShotEffects.h"

using namespace game;

namespace {

constexpr float Step = 1 / 60.0f;

// A frame of the hero's shots, all of which bounce off walls, bend towards enemies and fly through them.
void HeroBullets(benchmark::State& state) {
    RunningGame game;
    game.StartRun({.Raid = "buttercup", .LevelIdx = 2});
    for (const auto ability :
         {configuration::PlayerAbilityId::WallRicochet, configuration::PlayerAbilityId::Penetration,
          configuration::PlayerAbilityId::Blaze}) {
        game.Run().IncreaseAbility(ability);
    }
    ILevelCtx& level = *game.Run().Level();
    const auto hero = level.PlayerPivotRefComp().Val;
    BulletAbilitiesSrv abilities(level, nullptr);
    ShotEffects effects(level, *hero->GetComponent<PlayerView>());
    PlayerBulletsSys bullets(level, abilities, effects);
    int turn = 0;
    const auto step = [&] {
        // Count is read once per step, so just the bullets lost since the last step are replaced.
        for (int missing = static_cast<int>(state.range(0)) - bullets.Count(); missing > 0; --missing) {
            BulletSpawnInfo shot;
            shot.Position = hero->Position() + glm::vec3(0, 0.5f, 0);
            shot.Direction = engine::Turned({0, 0, 1}, static_cast<float>(++turn * 7));
            // Lifetimes spread from 1.0 to 1.9 s, so bullets fired together do not all end
            // together: turn 13 gives an angle of 91 and 1.3 s.
            shot.Timeout = 1 + static_cast<float>(turn % 10) * 0.1f;
            shot.AngularSpeed = 90;
            bullets.CreateBullet(shot, "arrow");
        }
        bullets.OnUpdate(Step);
        level.GraphicsProjectileRenderer().OnUpdate(Step);
    };
    // Ten seconds of play, over five times the longest Timeout, so that replacements are spread
    // out before anything is counted.
    for (int i = 0; i < 600; ++i) step();
    const auto before = Allocations();
    for (auto _ : state) step();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(HeroBullets)->Arg(50)->Arg(200)->Arg(999)->Unit(benchmark::kMicrosecond);

}  // namespace
