/*
 * Plays a raid level with an enemy of each kind from the rules and times it by the second, 60
 * frames at once, after ten untimed seconds that let one-time costs pass.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "RunningGame.h"
#include "app/GameCtx.h"
#include "configuration/GameConfiguration.h"
#include "level/LevelCtx.h"

using namespace game;

namespace {

// A second of the whole game with as many enemies as a room ever has, one of each kind.
void FightAgainstAll(benchmark::State& state) {
    RunningGame game;
    game.StartRun({.Raid = "buttercup", .LevelIdx = 2});
    auto& level = dynamic_cast<LevelCtx&>(*game.Run().Level());
    int count = 0;
    for (const auto& [name, row] : level.JourneyCtx().GameCtx().GameConfig().Logic().Enemies.Enemies) {
        // Rows of seven, two apart: the ninth enemy, with count 8, stands at (-2, 0, 2).
        level.Enemies().SpawnAtPosition(name, {count % 7 - 3, 0, count / 7 * 2});
        ++count;
    }
    const auto hero = game.Run().PlayerHp();
    const auto second = [&] {
        for (int i = 0; i < 60; ++i) {
            // Refilled before each frame, so that damage doesn't add up and end the run.
            hero->SetHp(hero->MaxHp());
            game.Step();
        }
    };
    for (int i = 0; i < 10; ++i) second();
    const auto before = Allocations();
    for (auto _ : state) second();
    state.counters["allocations"] =
        benchmark::Counter(static_cast<double>(Allocations() - before), benchmark::Counter::kAvgIterations);
}
BENCHMARK(FightAgainstAll)->Iterations(10)->Unit(benchmark::kMillisecond);

}  // namespace
