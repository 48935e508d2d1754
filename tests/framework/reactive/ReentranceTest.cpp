/*
 * Lets listeners change the value and the list they are listening to, and checks that all who
 * remain agree with them afterwards. Each listener keeps its own copy of both, updated only from
 * what it is told, and then calls Act, which makes one random change and so calls listeners again
 * from within. A budget set for each round bounds this, and the seed makes a run repeatable.
 */
#include <gmock/gmock.h>

#include "engine/core/IRandom.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/lifetime/Make.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {
namespace {

// Listeners that, whenever they hear something, change the value or the list, come or go, at random.
struct Crowd {
    explicit Crowd(std::uint64_t seed) : random(seed) {}

    struct Listener {
        std::string value;
        std::vector<int> mirror;
        bool ended = false;
        std::shared_ptr<CompositeDisposable> subscriptions = Make<CompositeDisposable>();
        void End() {
            ended = true;
            subscriptions->Dispose();
        }
    };

    void Join() {
        // The callbacks keep this plain pointer. The listener is allocated on its own, so the
        // pointer holds even when a nested Join makes the vector grow.
        auto* listener = listeners.emplace_back(std::make_unique<Listener>()).get();
        value.Subscribe(*listener->subscriptions, [=, this](const std::string& now) {
            const auto told = now;
            listener->value = now;
            Act();
            EXPECT_EQ(now, told);  // nobody changes it under a listener
        });
        // The mirror starts empty and is later compared with the whole list, so following has to
        // begin with the elements already there. Each change is applied before Act, which may
        // change the list again.
        list.Follow(*listener->subscriptions, [=, this](const CollectionChange<int>& change) {
            auto& mirror = listener->mirror;
            const auto at = mirror.begin() + static_cast<std::ptrdiff_t>(change.index);
            switch (change.kind) {
                case ChangeKind::Add: mirror.insert(at, change.value); break;
                case ChangeKind::Remove:
                    EXPECT_EQ(*at, change.value);
                    mirror.erase(at);
                    break;
                case ChangeKind::Replace: *at = change.value; break;
                case ChangeKind::Reset: mirror.clear(); break;
                // Act makes no moves, so none may be told.
                case ChangeKind::Move: FAIL();
            }
            Act();
        });
        if (listener->ended) listener->End();  // while it was joining: the second half came too late
    }

    void Act() {
        // A budget of 6 allows six changes in a round, nested ones included. The first Join runs
        // with 0, so nothing changes during it.
        if (--budget < 0) return;
        const auto count = static_cast<int>(list.Count());
        // In an empty list this index means nothing, so each case below that uses it checks the
        // count first.
        const auto at = static_cast<std::size_t>(random.Range(0, count));
        switch (random.Range(0, 9)) {
            case 0:
            case 1: return value.Set(std::string(40, static_cast<char>('a' + random.Range(0, 4))));
            case 2:
            // Inserting behind the chosen element makes appending possible: with three elements
            // and at 2, the new one goes to 3.
            case 3: return list.Insert(count ? at + 1 : 0, ++next);
            case 4: return count ? list.RemoveAt(at) : void();
            case 5: return count ? list.Replace(at, ++next) : void();
            case 6: return random.Range(0, 4) ? void() : list.Clear();
            case 7: return Join();
            // This may pick the very listener whose callback is running, or one that has ended
            // before.
            case 8: return random.Pick(listeners)->End();
        }
    }

    engine::Random random;
    ReactiveProperty<std::string> value;
    ReactiveCollection<int> list;
    // Declared after the value and the list, so the listeners are destroyed before them.
    std::vector<std::unique_ptr<Listener>> listeners;
    int budget = 0, next = 0;
};

TEST(Reentrance, WhateverListenersDoAllKnowThePresentStateInTheEnd) {
    for (std::uint64_t seed = 0; seed < 300; ++seed) {
        Crowd crowd(seed);
        crowd.Join();
        for (int round = 0; round < 20; ++round) {
            crowd.budget = 6;
            crowd.Act();
            for (auto& listener : crowd.listeners) {
                // An ended listener hears nothing more, so its copies may be out of date.
                if (listener->ended) continue;
                ASSERT_EQ(listener->value, crowd.value.Get()) << "seed " << seed;
                ASSERT_EQ(listener->mirror, crowd.list.Items()) << "seed " << seed;
            }
        }
    }
}

}  // namespace
}  // namespace framework
