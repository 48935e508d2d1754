// What a thumb feels: the longest frame of the main thread, in milliseconds of its own processor time, when
// something is shown for the first time after a start of the program and its lists are scrolled once.
#include <benchmark/benchmark.h>

#include <algorithm>
#include <ctime>

#include "RunningGame.h"
#include "app/GameCtx.h"
#include "engine/platform/OffscreenContext.h"
#include "engine/render/gles/GlesRenderer.h"
#include "engine/scene/SceneSystem.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UiSystem.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/window/NamedWindow.h"
#include "ui/window/Windows.h"

namespace game {
namespace {

// Of this thread: others may be busy on the same machine.
double MillisecondsOfWork() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

// Hands everything to the graphics driver, but on a screen so small that painting costs nothing: a phone has
// a chip for that.
class FrameWatch final : public engine::IRenderer {
public:
    FrameWatch() { _renderer.LimitScenes(1, 0); }  // as the program does for a driver without a chip
    glm::ivec2 Size() const override { return {1080, 1920}; }
    void BeginFrame() override { _renderer.BeginFrame(); }
    void DrawScene(const engine::SceneBatch& scene) override { _renderer.DrawScene(scene); }
    void DrawCanvas(const engine::CanvasBatch& canvas) override { _renderer.DrawCanvas(canvas); }
    void EndFrame() override {
        _renderer.EndFrame();
        engine::UiSystem::Get().SpreadUnpacking(true);  // as the program does after its first picture
        const double now = MillisecondsOfWork();
        _frames.push_back(now - _last);
        _last = now;
    }
    ~FrameWatch() override { engine::UiSystem::Get().SpreadUnpacking(false); }
    engine::Image ReadPixels() override { return _renderer.ReadPixels(); }
    engine::Image ReadPixels(const std::shared_ptr<engine::Texture>& target) override {
        return _renderer.ReadPixels(target);
    }
    const engine::FrameCounters& Counters() const override { return _renderer.Counters(); }
    void Restore() override { _renderer.Restore(); }

    // All frames since the last call.
    std::vector<double> Take() {
        _last = MillisecondsOfWork();
        return std::exchange(_frames, {});
    }
    double TakeLongest() { return std::ranges::max(Take()); }

private:
    engine::OffscreenContext _context{{9, 16}};
    engine::GlesRenderer _renderer{_context};
    std::vector<double> _frames;
    double _last = MillisecondsOfWork();
};

void LookAround(RunningGame& game) {
    game.Step(20);
    std::vector<engine::ScrollView*> lists;
    engine::SceneSystem::Get().Root().GetComponentsInChildren(lists);
    for (float way = 0.1f; way < 1.05f; way += 0.1f) {
        for (auto* list : lists) list->SetNormalisedPosition({way, 1 - way});
        game.Step();
    }
}

void FirstOpenings(benchmark::State& state) {
    for (auto _ : state) {
        FrameWatch watch;
        {  // lets the driver translate the shaders: that is no work of ours
            RunningGame first(&watch);
            first.StartRun({.Raid = "undercroft"});
            first.Step(20);
        }
        RunningGame game(&watch);
        watch.Take();
        engine::UiSystem::Get().SpreadUnpacking(false);  // the first picture is whole
        game.Reopen(watch);
        const std::vector<double> frames = watch.Take();
        state.counters["first picture"] = frames.front();
        state.counters["menu"] = *std::max_element(frames.begin() + 1, frames.end());
        auto& main = *game.Game().Menu()->Screen();
        const std::pair<const char*, MainScreenTab> pages[] = {{"page of shop", MainScreenTab::Shop},
                                                               {"page of gear", MainScreenTab::Equip},
                                                               {"page of talents", MainScreenTab::Talents},
                                                               {"page of events", MainScreenTab::Events}};
        for (const auto& [name, tab] : pages) {
            main.SelectedTab().Set(tab);
            LookAround(game);
            state.counters[name] = watch.TakeLongest();
        }
        for (const auto& [name, open] : NamedWindow::All()) {
            const auto owner = framework::Make<framework::CompositeDisposable>();
            if (!open(main, *owner)) continue;
            LookAround(game);
            state.counters[name] = watch.TakeLongest();
            owner->Dispose();
            main.Windows().EndAll();
            game.Step();
            watch.Take();
        }
        game.StartRun({.Raid = "undercroft"});
        game.Step(20);
        state.counters["start of a run"] = watch.TakeLongest();
    }
}
BENCHMARK(FirstOpenings)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
