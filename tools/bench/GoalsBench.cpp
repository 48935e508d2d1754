/*
 * Measures how the achievements and league windows open and scroll in a game whose lists have been
 * made longer. BusyPlayer starts the game, completes some raids and only then fills up the lists,
 * so that windows opened later have the long ones to show. Opens and Scrolls take a pointer to the
 * method that opens a window, so one body serves both windows. What is opened belongs to one
 * owner, and closing means disposing of it.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "RunningGame.h"
#include "app/GameCtx.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/ScrollView.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "meta/IMetaContext.h"
#include "meta/debug/CheatsController.h"
#include "profile/IMetaState.h"
#include "profile/achievements/AchievementsState.h"
#include "profile/leagues/LeaderboardsState.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainScreenCtx.h"
#include "ui/screen/LeaguesWindows.h"
#include "ui/screen/QuestsWindows.h"

namespace {

using namespace game;

// More of them than the rules have, by repeating those that there are.
template <class T>
void FillUp(const std::vector<T>& all, std::size_t count) {
    // The state gives the list out as const, so the cast changes the live game behind its back.
    // The list needs at least one entry, as its size is a divisor: with 8 present, entry 8 repeats
    // entry 0 and entry 9 repeats entry 1.
    auto& list = const_cast<std::vector<T>&>(all);
    const std::vector<T> present = list;
    while (list.size() < count) list.push_back(present[list.size() % present.size()]);
}

// The menu of a player with 60 achievements and 100 rivals.
class BusyPlayer {
public:
    BusyPlayer() {
        IMetaContext& meta = _menu.Game().MetaContext();
        for (int i = 0; i < 6; ++i) meta.Cheats().CompleteNextRaid();
        // The next seconds bring new quests and wares.
        for (int i = 0; i < 3; ++i) {
            meta.AddTimeOffset(1);
            _menu.Step(40);
        }
        FillUp(meta.State().Achievements().Achievements(), 60);
        FillUp(meta.State().Leaderboards().Raids().Participants(), 100);
    }
    ~BusyPlayer() { Close(); }

    void Step(int frames) { _menu.Step(frames); }
    void Achievements() { Open(AchievementsWindow(Screen(), true)); }
    void League() { Open(LeaguesWindow(Screen())); }
    // The next Open uses the same owner again, so it must still take new windows after this.
    void Close() { _owner->Dispose(); }
    // Needs an open window, since back() of an empty list is undefined; the last one in the list
    // is taken.
    engine::ScrollView& List() {
        return *Screen().Windows().Open().back()->GetComponentInChildren<engine::ScrollView>();
    }

private:
    MainScreenCtx& Screen() { return *_menu.Game().Menu()->Screen(); }
    void Open(const Window<>& window) { window->Open(*_owner); }

    RunningGame _menu;
    std::shared_ptr<framework::CompositeDisposable> _owner =
        framework::Make<framework::CompositeDisposable>();
};

// From the tap to the window, which has been open before.
void Opens(benchmark::State& state, void (BusyPlayer::*open)()) {
    BusyPlayer player;
    const auto show = [&] {
        (player.*open)();
        player.Step(1);
    };
    const auto rest = [&] {
        player.Step(30);
        player.Close();
        player.Step(60);
    };
    // One untimed round comes first, so that the timed ones don't pay for what is loaded only
    // once.
    show();
    rest();
    for (auto _ : state) {
        show();
        state.PauseTiming();
        rest();
        state.ResumeTiming();
    }
}
BENCHMARK_CAPTURE(Opens, achievements, &BusyPlayer::Achievements)
    ->Iterations(30)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Opens, league, &BusyPlayer::League)->Iterations(30)->Unit(benchmark::kMillisecond);

void Scrolls(benchmark::State& state, void (BusyPlayer::*open)()) {
    BusyPlayer player;
    (player.*open)();
    player.Step(120);
    engine::ScrollView& scroll = player.List();
    auto move = [&, way = 60.f]() mutable {
        const float place = scroll.NormalisedPosition().y;
        if (place <= 0.01f || place >= 0.99f) way = place <= 0.01f ? -60.f : 60.f;
        scroll.Push({0, way});
        player.Step(1);
    };
    // These untimed moves let the list build what it needs once, before allocations are counted.
    for (int i = 0; i < 400; ++i) move();
    const auto before = Allocations();
    for (auto _ : state) move();
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK_CAPTURE(Scrolls, achievements, &BusyPlayer::Achievements)
    ->Iterations(600)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(Scrolls, league, &BusyPlayer::League)->Iterations(600)->Unit(benchmark::kMicrosecond);

}  // namespace
