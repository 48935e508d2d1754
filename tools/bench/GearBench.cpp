/*
 * Measures the gear page of the running game with a full bag: opening it, scrolling its list,
 * sorting, and putting on an item. Each benchmark builds its own FullBag, which starts the game,
 * hands out the items and rests on another page. The benchmark then goes to the gear page and,
 * except where the opening itself is measured, lets it settle for 120 untimed frames.
 */
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "RunningGame.h"
#include "app/GameCtx.h"
#include "configuration/GameConfiguration.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/ScrollView.h"
#include "meta/IMetaContext.h"
#include "meta/common/MetaCommonController.h"
#include "meta/items/MetaEquipmentController.h"
#include "profile/IMetaState.h"
#include "profile/items/InventoryState.h"
#include "ui/gear/EquipView.h"
#include "ui/menu/MainMenuCtx.h"
#include "ui/menu/MainMenuSceneView.h"
#include "ui/menu/MainScreenCtx.h"

namespace {

using namespace game;

// The gear page of a player with 400 items in the bag.
class FullBag {
public:
    FullBag() {
        const auto& items = Meta().State().Inventory().Items();
        Awards awards;
        const auto& rows = _menu.Game().GameConfig().Logic().Items.Items;
        // The limit is looked at only between passes over the whole table, so the sum may end a
        // little above 400. The table mustn't be empty, or the loop wouldn't end. Rarities take
        // turns: the award at index 7 gets 7 % 5 = 2.
        while (items.Count() + awards.size() < 400) {
            for (const auto& [name, row] : rows)
                awards.push_back(ItemAward{name, static_cast<configuration::ItemRarity>(awards.size() % 5)});
        }
        Meta().Common().ProcessAwards(awards, "");
        Go(MainScreenTab::Adventure);
        _menu.Step(60);
    }

    RunningGame& Menu() { return _menu; }
    IMetaContext& Meta() { return _menu.Game().MetaContext(); }
    void Go(MainScreenTab tab) { _menu.Game().Menu()->Screen()->GoTo(tab); }
    EquipView& View() {
        return *_menu.Game().Menu()->MainMenuSceneView().Owner().GetComponentInChildren<EquipView>(true);
    }

private:
    RunningGame _menu;
};

// From the tap on its button to the page.
void GearPageOpens(benchmark::State& state) {
    FullBag bag;
    for (auto _ : state) {
        bag.Go(MainScreenTab::Equip);
        bag.Menu().Step(1);
        // Going back and the 60 frames of rest aren't timed; they bring each pass to the same
        // start.
        state.PauseTiming();
        bag.Go(MainScreenTab::Adventure);
        bag.Menu().Step(60);
        state.ResumeTiming();
    }
}
BENCHMARK(GearPageOpens)->Iterations(30)->Unit(benchmark::kMillisecond);

// A frame while the list moves.
void GearPageScrolls(benchmark::State& state) {
    FullBag bag;
    bag.Go(MainScreenTab::Equip);
    bag.Menu().Step(120);
    auto& scroll = *bag.View().Inventory->Owner().GetComponentInParent<engine::ScrollView>();
    // Turns around within a hundredth of either end, so that the list keeps moving: at 0.995 way
    // becomes 60, at 0.005 it becomes -60, and between them it stays as it was.
    auto move = [&, way = 60.f]() mutable {
        const float place = scroll.NormalisedPosition().y;
        if (place <= 0.01f || place >= 0.99f) way = place <= 0.01f ? -60.f : 60.f;
        scroll.Push({0, way});
        bag.Menu().Step(1);
    };
    for (int i = 0; i < 400; ++i) move();
    const auto before = Allocations();
    for (auto _ : state) move();
    state.counters["allocations"] =
        benchmark::Counter(double(Allocations() - before) / double(state.iterations()));
}
BENCHMARK(GearPageScrolls)->Iterations(600)->Unit(benchmark::kMicrosecond);

void GearPageSorts(benchmark::State& state) {
    FullBag bag;
    bag.Go(MainScreenTab::Equip);
    bag.Menu().Step(120);
    // Raised directly, without a tap or a frame, so only the work of the listeners is timed.
    for (auto _ : state) bag.View().ButtonSortingOrder->Clicked.Raise();
}
BENCHMARK(GearPageSorts)->Iterations(200)->Unit(benchmark::kMicrosecond);

// Putting on an item, with all that the page shows of it.
void GearPageEquips(benchmark::State& state) {
    FullBag bag;
    bag.Go(MainScreenTab::Equip);
    bag.Menu().Step(120);
    MetaEquipmentController& equipment = bag.Meta().Equipment();
    const auto& items = bag.Meta().State().Inventory().Items();
    for (auto _ : state) {
        const auto item = items[0];
        const auto slot = equipment.PickFreeEquipmentSlotForItem(*item);
        // None means that no free slot was found; Ring1 is asked for then.
        benchmark::DoNotOptimize(
            equipment.EquipItem(*item, slot == EquipmentSlot::None ? EquipmentSlot::Ring1 : slot));
        state.PauseTiming();
        bag.Menu().Step(1);
        state.ResumeTiming();
    }
}
BENCHMARK(GearPageEquips)->Iterations(200)->Unit(benchmark::kMicrosecond);

}  // namespace
