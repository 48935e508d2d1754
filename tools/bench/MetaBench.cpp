// What an operation of the menu costs a collector, in the real game without a window.
#include <benchmark/benchmark.h>

#include "app/GameCtx.h"
#include "app/Program.h"
#include "app/Root.h"
#include "app/RootCtx.h"
#include "engine/audio/SilentAudioDevice.h"
#include "engine/render/NullRenderer.h"
#include "engine/storage/AppFolder.h"
#include "engine/storage/TemporaryFolder.h"
#include "meta/MetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/debug/CheatsController.h"
#include "meta/shop/MetaShopController.h"
#include "profile/MetaState.h"
#include "profile/items/InventoryState.h"

namespace game {
namespace {

class Collector {
public:
    Collector() {
        engine::AppFolder::Choose(_folder.Path());
        _program.emplace(_nothing, std::make_unique<engine::SilentAudioDevice>());
        _program->Start();
        _program->Platform.Desktop.SetPresenter(nullptr);
        for (int i = 0; i < 200 && !_program->GetRoot().Context()->Game(); ++i) _program->Step(0.1f);
        Meta().Cheats().Give("hard_1000000000");
        Meta().Cheats().Give("soft_1000000000");
        Meta().Cheats().Give("item_rnd_rare_400");
    }
    ~Collector() {
        _program.reset();
        engine::AppFolder::Choose({});
    }
    MetaContext& Meta() {
        return dynamic_cast<MetaContext&>(_program->GetRoot().Context()->Game()->MetaContext());
    }

private:
    engine::TemporaryFolder _folder;
    engine::NullRenderer _nothing;
    std::optional<Program> _program;
};

// One coin is spent: hints, badges and the hero's strength follow. At most 0.2 ms.
void HintsAfterAChange(benchmark::State& state) {
    Collector collector;
    auto& common = collector.Meta().Common();
    for (auto _ : state) common.WithdrawSoft(1, "TEST");
}
BENCHMARK(HintsAfterAChange)->Unit(benchmark::kMicrosecond);

// Without the disk: it is asked once for all of them. At most 10 ms.
void OpenHundredChests(benchmark::State& state) {
    Collector collector;
    MetaContext& meta = collector.Meta();
    for (auto _ : state) {
        meta.Door().Do([&] {
            for (int i = 0; i < 100; ++i)
                meta.Shop().OpenChest(configuration::Chest::Golden, ChestOpeningMode::HardCurrency);
        });
        state.PauseTiming();
        auto& bag = *meta.Profile().Inventory;
        while (bag.Items().Count() > 400) bag.TakeItem(*bag.Items()[400]);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenHundredChests)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
