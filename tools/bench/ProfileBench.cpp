// What the player's profile costs at the start, at every purchase and at every second.
#include <benchmark/benchmark.h>

#include <algorithm>

#include "Allocations.h"
#include "engine/storage/AppFolder.h"
#include "meta/ProfileKeeper.h"
#include "profile/TestProfile.h"
#include "profile/chapters/ChaptersProgressionState.h"
#include "profile/currency/CurrencyState.h"
#include "profile/items/InventoryState.h"
#include "profile/progress/TutorialState.h"
#include "services/ICloudSaveService.h"

namespace game {
namespace {

constexpr int Items = 500;  // more than a collector of many months has

// A profile on the disk, kept by somebody who never throws anything away.
class FullProfile {
public:
    FullProfile() {
        // The folder is chosen before Open, so that the keeper already finds its files in the
        // test's own folder.
        engine::AppFolder::Choose(_surroundings.Folder.Path());
        Open();
        auto& inventory = *_keeper->State().Inventory;
        const auto& table = _surroundings.Rules.Items;
        for (int i = 0; i < Items; ++i) {
            // Runs round the table, the rarity values 0 to 6 and the numbers 1 to 70 at once: item
            // 75 gets rarity 5 and the number 6.
            const auto& row = (table.Items.begin() + i % static_cast<int>(table.Items.size()))->second;
            inventory.PlaceItem(std::make_shared<Item>(
                row, table, _keeper->State().Tutorial->Reached(TutorialStep::TutorialItemUpgraded),
                static_cast<configuration::ItemRarity>(i % 7), 1 + i % 70));
        }
        for (const auto& [name, row] : table.Materials) inventory.AddMaterial(name, 100);
        // Everything is open.
        auto& chapters = *_keeper->State().ChaptersProgression;
        for (const auto& [name, chapter] : chapters.Chapters()) {
            chapters.UpdateProgression(name, 0, true, configuration::GameDifficulty::Normal);
        }
        // LoadProfile depends on this: what its Open reads back is the full profile.
        _keeper->Save();
    }
    ~FullProfile() { Close(); }

    // Needs a Close before it if a keeper exists, because the first line destroys the services
    // which that keeper was made with.
    void Open() {
        _services = std::make_unique<ProfileServices>(_surroundings.Services());
        _keeper = framework::Make<ProfileKeeper>(*_services, _cloud);
        _keeper->Load();
    }
    // Goes once with each Open, as a second call would find no keeper. The reference held here
    // ends with the first statement, before the deferred releases are drained.
    void Close() {
        std::exchange(_keeper, nullptr)->Dispose();
        engine::DeferredRelease::Get().Drain();
    }
    ProfileKeeper& Keeper() { return *_keeper; }
    void Tick() { _surroundings.Advance(1); }

private:
    TestProfile _surroundings;
    EmptyCloudSaveService _cloud;
    std::unique_ptr<ProfileServices> _services;
    std::shared_ptr<ProfileKeeper> _keeper;
};

// Closing happens with the clock stopped, so only Open is timed. The last profile opened is closed
// by the destructor.
void LoadProfile(benchmark::State& state) {
    FullProfile profile;
    for (auto _ : state) {
        state.PauseTiming();
        profile.Close();
        state.ResumeTiming();
        profile.Open();
    }
}
BENCHMARK(LoadProfile)->Unit(benchmark::kMillisecond);

// From the call to the disk's word that it is safe.
void SaveProfile(benchmark::State& state) {
    FullProfile profile;
    std::vector<double> times;
    for (auto _ : state) {
        // Changes the profile before each save, outside the interval that is measured by hand.
        profile.Keeper().State().Currency->AddSoft(1);
        const auto start = std::chrono::steady_clock::now();
        if (!profile.Keeper().Save()) return state.SkipWithError("the disk refused");
        times.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    // The percentiles are read by index from the sorted times: of 200 saves, the median is at
    // index 100 and the 99th at 198. The list has at least one entry here, since a refused save
    // returns earlier.
    std::ranges::sort(times);
    state.counters["median ms"] = times[times.size() / 2];
    state.counters["99th ms"] = times[times.size() * 99 / 100];
    state.counters["worst ms"] = times.back();
}
BENCHMARK(SaveProfile)->Unit(benchmark::kMillisecond);

void TickProfile(benchmark::State& state) {
    FullProfile profile;
    // Ten ticks pass first, so that the work of the first ones is not counted as allocations.
    for (int i = 0; i < 10; ++i) profile.Tick();
    const auto before = Allocations();
    for (auto _ : state) profile.Tick();
    state.counters["allocations"] =
        static_cast<double>(Allocations() - before) / static_cast<double>(state.iterations());
}
BENCHMARK(TickProfile)->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
}  // namespace game
