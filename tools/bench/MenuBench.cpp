#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "app/menu/MainMenuCtx.h"
#include "app/menu/MainScreenCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "framework/lifetime/CompositeDisposable.h"

namespace {

using namespace game;

constexpr float FrameTime = 1.0f / 60;

// The game in its main menu, without a picture: what is measured is all but the driver.
class Menu {
public:
    Menu() {
        engine::AppFolder::Choose(_folder.Path());
        _program.emplace(_nothing, std::make_unique<engine::SilentAudioDevice>());
        _program->Start();
        _program->Platform.Desktop.SetPresenter(nullptr);
        Run(120);
    }
    ~Menu() {
        _program.reset();
        engine::AppFolder::Choose({});
    }

    void Run(int frames) {
        while (frames-- > 0) _program->Step(FrameTime);
    }
    MainScreenCtx& Screen() { return *_program->GetRoot().Context()->Game()->Menu()->Screen(); }

private:
    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

// One frame of the menu at rest; 60 of them are a second.
void MenuAtRest(benchmark::State& state) {
    Menu menu;
    const auto before = Allocations();
    for (auto _ : state) menu.Run(1);
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK(MenuAtRest)->Iterations(2000)->Unit(benchmark::kMicrosecond);

// The frame in which a window with 200 cells opens, and one while it stands.
void WindowWith200Cells(benchmark::State& state) {
    Menu menu;
    const Awards awards(200, SoftCurrencyAward{5});
    for (auto _ : state) {
        const auto owner = framework::Make<framework::CompositeDisposable>();
        menu.Screen().CreateDialogAwardsUIContext(awards)->Open(*owner);
        menu.Run(1);
        state.PauseTiming();
        menu.Run(5);
        owner->Dispose();
        menu.Run(5);
        state.ResumeTiming();
    }
}
BENCHMARK(WindowWith200Cells)->Iterations(50)->Unit(benchmark::kMillisecond);

void FrameWith200Cells(benchmark::State& state) {
    Menu menu;
    const auto owner = framework::Make<framework::CompositeDisposable>();
    menu.Screen().CreateDialogAwardsUIContext(Awards(200, SoftCurrencyAward{5}))->Open(*owner);
    menu.Run(300);
    const auto before = Allocations();
    for (auto _ : state) menu.Run(1);
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK(FrameWith200Cells)->Iterations(500)->Unit(benchmark::kMicrosecond);

}  // namespace
