/*
 * Times menu frames in a RunningGame: at rest, at the opening of an awards window, and while that
 * window stands. Each benchmark builds its own game and advances it with Step. A window is opened
 * against a CompositeDisposable, which ends it when disposed.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "RunningGame.h"
#include "app/GameCtx.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/screen/MenuWindows.h"

namespace {

using namespace game;

MainScreenCtx& ScreenOf(const RunningGame& game) { return *game.Game().Menu()->Screen(); }

// One frame of the menu at rest; 60 of them are a second.
void MenuAtRest(benchmark::State& state) {
    RunningGame menu;
    const auto before = Allocations();
    for (auto _ : state) menu.Step(1);
    // Divided by hand into allocations per frame: 500 over the 2,000 frames would show as 0.25.
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK(MenuAtRest)->Iterations(2000)->Unit(benchmark::kMicrosecond);

// The frame in which a window with 200 cells opens, and one while it stands.
void WindowWith200Cells(benchmark::State& state) {
    RunningGame menu;
    const Awards awards(200, SoftCurrencyAward{5});
    for (auto _ : state) {
        const auto owner = framework::Make<framework::CompositeDisposable>();
        AwardsWindow(ScreenOf(menu), awards)->Open(*owner);
        menu.Step(1);
        state.PauseTiming();
        // With the clock stopped the window stands for five frames, is disposed, and five more
        // frames pass, so the next round does not time its closing.
        menu.Step(5);
        owner->Dispose();
        menu.Step(5);
        state.ResumeTiming();
    }
}
BENCHMARK(WindowWith200Cells)->Iterations(50)->Unit(benchmark::kMillisecond);

void FrameWith200Cells(benchmark::State& state) {
    RunningGame menu;
    const auto owner = framework::Make<framework::CompositeDisposable>();
    AwardsWindow(ScreenOf(menu), Awards(200, SoftCurrencyAward{5}))->Open(*owner);
    // Five seconds of frames, so that the opening is over before allocations are counted.
    menu.Step(300);
    const auto before = Allocations();
    for (auto _ : state) menu.Step(1);
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK(FrameWith200Cells)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
