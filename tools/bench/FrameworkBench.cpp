// What the framework's everyday parts cost, with their heap allocations once everything is warm.
#include <benchmark/benchmark.h>

#include "Allocations.h"
#include "framework/fsm/FsmBuilder.h"
#include "framework/fsm/FsmNode.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/nodes/ANodeScope.h"
#include "framework/pools/Pool.h"
#include "framework/pools/SubscribeOp.h"
#include "framework/reactive/ReactiveProperty.h"

namespace {

using namespace framework;

// These rounds come before the timed ones, so that memory asked for only once, such as a pool's
// first objects, isn't counted.
constexpr int WarmUp = 2;

// Times `round` and reports what one of its `items` costs.
template <class F>
void Measure(benchmark::State& state, int items, F round) {
    for (int i = 0; i < WarmUp; ++i) round();
    std::size_t allocations = 0;
    for (auto _ : state) {
        // Counted closely around the round, which leaves out what the benchmark library itself
        // asks for.
        const auto before = Allocations();
        round();
        allocations += Allocations() - before;
    }
    // With 10,000 items a round, three timed rounds make 30,000.
    const auto done = state.iterations() * items;
    state.SetItemsProcessed(done);
    state.counters["allocations per item"] = static_cast<double>(allocations) / static_cast<double>(done);
}

void Deliver100000Subscriptions(benchmark::State& state) {
    constexpr int Subscribers = 100'000;
    ReactiveProperty<int> gems;
    CompositeDisposable owner;
    std::int64_t sum = 0;
    for (int i = 0; i < Subscribers; ++i) gems.Subscribe(owner, [&](int now) { sum += now; });
    Measure(state, Subscribers, [&] { gems.Set(gems.Get() + 1); });
    benchmark::DoNotOptimize(sum);
    owner.Dispose();
}
BENCHMARK(Deliver100000Subscriptions)->Unit(benchmark::kMillisecond);

struct Wait final : SubscribeOp<> {
    float timeout = 0;
};

struct Feature final : ADisposable {
    int fired = 0;
};

// 1,000 a frame for 100 frames, each started with its own callback and owned by a feature that goes on.
void Fire100000Timers(benchmark::State& state) {
    auto pool = Make<Pool<Wait>>();
    auto feature = Make<Feature>();
    Measure(state, 100'000, [&] {
        for (int frame = 0; frame < 100; ++frame) {
            for (int i = 0; i < 1000; ++i) {
                auto* wait = pool->GetFreeObject();
                // Captures a plain pointer: the feature holds the wait, and a shared pointer in
                // the callback could close a circle of owners. The feature itself lives to the end
                // of the function, so the pointer stays good for all rounds.
                wait->Reset([feature = feature.get()] { ++feature->fired; }, true);
                wait->timeout = 0.01f;
                feature->Add(Lent<IOperation<>>(wait));
            }
            // 0.01 is less than a frame's 1/60, about 0.0167, so each wait runs out at its first
            // visit: 1,000 start and fire in a frame, 100,000 in a round.
            pool->Visit([](Wait& wait) {
                wait.timeout -= 1.0f / 60;
                if (wait.timeout <= 0) wait.Invoke();
            });
        }
    });
    // If no callback ran, the times would say nothing about firing.
    if (feature->fired == 0) state.SkipWithError("no timer fired");
    feature->Dispose();
}
BENCHMARK(Fire100000Timers)->Unit(benchmark::kMillisecond);

enum class Light { Red, Green };
struct Next : AFsmEvent<Next> {};

void Switch10000States(benchmark::State& state) {
    auto fsm = FsmBuilder(Light::Red)
                   .On<Next>(Light::Red, Light::Green, [] { return Make<NodeScope>(); })
                   .On<Next>(Light::Green, Light::Red, [] { return Make<NodeScope>(); })
                   .ToFsm();
    auto updater = Make<NodeUpdaterSrv>();
    auto node = Make<FsmNode>(*updater, fsm, nullptr);
    Measure(state, 10'000, [&] {
        // An even number of switches ends each round in the state where it began, so all rounds do
        // the same work.
        for (int i = 0; i < 10'000; ++i) {
            node->Dispatch(Next());
            updater->Update();
            // Releases that were put off are done within the round, so that they count and don't
            // pile up.
            engine::DeferredRelease::Get().Drain();
        }
    });
    node->Dispose();
}
BENCHMARK(Switch10000States)->Unit(benchmark::kMillisecond);

}  // namespace
