// How long a player waits from the start of the program to the main menu, drawn off-screen at 60 frames a
// second.
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"

namespace game {
namespace {

bool IsInMenu(const Program& program) {
    const auto& game = program.GetRoot().Context()->Game();
    return game && game->Machine().FsmState() == static_cast<int>(GameNodeFactory::StateId::MainMenu);
}

void StartToMenu(benchmark::State& state) {
    using namespace std::chrono_literals;
    for (auto _ : state) {
        const engine::TemporaryFolder folder;
        engine::AppFolder::Choose(folder.Path());
        engine::OffscreenContext context({1080, 1920});
        engine::GlesRenderer renderer(context);
        Program program(renderer, std::make_unique<engine::SilentAudioDevice>());
        program.Start();
        while (!IsInMenu(program)) {
            const auto next = std::chrono::steady_clock::now() + 16667us;
            program.Step(1 / 60.0f);
            std::this_thread::sleep_until(next);
        }
    }
}
BENCHMARK(StartToMenu)->UseRealTime()->Unit(benchmark::kMillisecond)->Iterations(5);

}  // namespace
}  // namespace game
