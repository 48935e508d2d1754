#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "app/Program.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneSystem.h"
#include "engine/scene/Template.h"
#include "engine/ui/UiSystem.h"

namespace {

using namespace engine;

// Layout and drawing of the page that shows the whole kit.
void KitPage(benchmark::State& state) {
    UiSystem& ui = UiSystem::Get();
    game::Program::PrepareOnce();
    Resources resources{ContentFolder("content")};
    resources.Load<Template>("views/kit")->Instantiate();
    for (int i = 0; i < 3; ++i) {
        ui.Update(1.f / 60);
        ui.Draw();
    }
    const auto before = Allocations();
    for (auto _ : state) {
        ui.Update(1.f / 60);
        benchmark::DoNotOptimize(ui.Draw().vertices.data());
    }
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
    state.counters["draw calls"] = double(ui.Draw().commands.size());
    SceneSystem::Get().Clear();
}
BENCHMARK(KitPage)->Iterations(2000)->Unit(benchmark::kMicrosecond);

}  // namespace
