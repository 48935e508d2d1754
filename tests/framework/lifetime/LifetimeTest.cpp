/*
 * Checks who ends what and in which order, and what events, properties, collections and promises
 * do when something changes in the middle of a delivery. Disposal takes effect at once, but a
 * disposed object stays readable through a Ref until DeferredRelease is drained, which these tests
 * do by hand. Most of them let objects or handlers write to a log and compare its order.
 */
#include <gmock/gmock.h>

#include "engine/core/Log.h"
#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/CompositeDisposable.h"
#include "framework/lifetime/DeferredDisposable.h"
#include "framework/lifetime/SubscribeTimes.h"
#include "framework/promises/Promise.h"
#include "framework/reactive/ReactiveCollection.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {
namespace {

using testing::ElementsAre;

// Records its name when it is disposed. The log is held by reference and must outlive the object.
struct Named : ADisposable {
    Named(std::string n, std::vector<std::string>& l) : name(std::move(n)), log(l) {}
    void OnDispose() override { log.push_back(name); }
    std::string name;
    std::vector<std::string>& log;
};

TEST(Ownership, OwnersReleaseNewestFirstAndCompositesOldestFirst) {
    std::vector<std::string> log;
    auto owner = Make<Named>("owner", log);
    CompositeDisposable composite;
    for (auto* name : {"a", "b", "c"}) {
        owner->Add(Make<Named>(name, log));
        composite.AddDisposable(Make<Named>(name, log));
    }
    owner->Dispose();
    composite.Dispose();
    // The owner's own OnDispose runs after its children have ended, so "owner" follows "a".
    EXPECT_THAT(log, ElementsAre("c", "b", "a", "owner", "a", "b", "c"));
}

TEST(Ownership, DisposingTheOwnerFromInsideEndsOnce) {
    std::vector<std::string> log;
    auto owner = Make<Named>("owner", log);
    // The handler runs inside the first Dispose and calls it again. The nested call must do
    // nothing, or "owner" would be logged twice.
    auto subscription = owner->OnDisposeEvent([&] { owner->Dispose(); });
    owner->Dispose();
    EXPECT_THAT(log, ElementsAre("owner"));
    // An owner that has ended takes no more children, and Add answers with an empty reference.
    EXPECT_FALSE(owner->Add(Make<Named>("late", log)));
}

TEST(Ownership, ARefOutlivesDisposalButNotTheFrame) {
    std::vector<std::string> log;
    auto owner = Make<Named>("owner", log);
    Ref<Named> child = owner->Add(Make<Named>("child", log));
    owner->Dispose();
    EXPECT_EQ(child->name, "child");
    engine::DeferredRelease::Get().Drain();
    // A Ref does not keep its object alive. After the drain it tests as false, and using it throws
    // instead of reaching freed memory.
    EXPECT_FALSE(child);
    EXPECT_THROW(child->Dispose(), engine::GameError);
}

TEST(Ownership, WhatHasEndedLeavesItsOwnersList) {
    CompositeDisposable owner;
    // Each callback holds a copy, so the use count tells how many callbacks are still kept: 1 if
    // none are, 1001 if all are.
    const auto held = std::make_shared<int>();
    for (int i = 0; i < 1000; ++i) {
        const auto ending = Make<DeferredDisposable>([held] {});
        owner.AddDisposable(ending);
        ending->Dispose();
    }
    engine::DeferredRelease::Get().Drain();
    // The bound does not demand that an ended entry leaves at once, only that ended entries do not
    // pile up.
    EXPECT_LT(held.use_count(), 100);
}

TEST(Event, CanBeHeardACertainNumberOfTimes) {
    Event<int> event;
    std::string log;
    auto twice = SubscribeTimes(
        2, event,
        [&](int x) {
            log += std::to_string(x);
            // Raised inside the second and last hearing. The count must be used up before the
            // handler runs, or 9 would be heard as a third value.
            if (x == 2) event.Raise(9);
        },
        [&] { log += "."; });
    for (int i = 1; i < 5; ++i) event.Raise(i);
    EXPECT_EQ(log, "12.");
    EXPECT_EQ(event.Count(), 0u);

    auto once = SubscribeTimes(0, event, [&](int x) { log += std::to_string(x); });  // counts as once
    for (int i = 5; i < 7; ++i) event.Raise(i);
    EXPECT_EQ(log, "12.5");
}

TEST(ReactiveProperty, AValueSetDuringDeliveryIsNotOvertakenByTheOlderOne) {
    ReactiveProperty<int> value(0);
    std::vector<int> seen;
    auto first = value.Subscribe([&](int now) {
        if (now == 1) value.Set(2);
    });
    auto second = value.Subscribe([&](int now) { seen.push_back(now); });
    value.Set(1);
    // The 0 comes with the subscription. Set(1) reaches the first handler, which sets 2 before the
    // second was told; the second then gets 2 and is spared the outdated 1.
    EXPECT_THAT(seen, ElementsAre(0, 2));
}

TEST(ReactiveProperty, DerivedValuesFollowAndLiveAsLongAsSomebodyListens) {
    ReactiveProperty<int> a(1), b(2);
    std::vector<int> seen;
    auto subscription =
        Derive([](int x, int y) { return x + y; }, a, b).Subscribe([&](int sum) { seen.push_back(sum); });
    a.Set(5);
    // Without the batch, setting a alone would announce 10 + 2 = 12. Inside it the subscriber is
    // told once, with 30.
    Batch([&] {
        a.Set(10);
        b.Set(20);
    });
    subscription->Dispose();
    a.Set(0);
    EXPECT_THAT(seen, ElementsAre(3, 7, 30));
    subscription = nullptr;
    // The subscription has been let go, so this change must not reach a derived property that no
    // longer exists.
    a.Set(1);
}

TEST(ReactiveProperty, AFailedConversionReachesTheSetterAfterTheOthersWereTold) {
    ReactiveProperty<int> value(1);
    auto inverse = Derive(
        [](int x) {
            if (x == 0) throw engine::GameError("zero");
            return 1.0 / x;
        },
        value);
    int told = 0;
    auto subscription = value.Subscribe([&](int now) { told = now + 1; });
    EXPECT_THROW(value.Set(0), engine::GameError);
    // Subscribing made it 2, and the delivery of 0 made it 1, so the failed conversion did not
    // keep the value from this handler.
    EXPECT_EQ(told, 1);
    // After a failure the last value that could be converted remains, here 1 / 1.
    EXPECT_EQ(inverse.Get(), 1.0);
}

TEST(ReactiveCollection, ChangesMadeDuringADeliveryAreToldInOrderToEverySubscriber) {
    ReactiveCollection<int> list;
    std::string first, second;
    auto write = [](std::string& to, const CollectionChange<int>& change) {
        to += (change.kind == ChangeKind::Add ? "+" : "-") + std::to_string(change.value);
    };
    auto a = list.Subscribe([&](auto& change) {
        write(first, change);
        // The removal happens before b has heard of the addition. It has to wait its turn, or b
        // would be told "-1+1".
        if (change.kind == ChangeKind::Add && change.value == 1) list.Remove(1);
    });
    auto b = list.Subscribe([&](auto& change) { write(second, change); });
    list.Add(1);
    EXPECT_EQ(first, "+1-1");
    EXPECT_EQ(second, "+1-1");
}

TEST(Promise, ContinuationsRunAtOnceAndFailuresTravel) {
    Pending<int> pending;
    std::vector<std::string> log;
    // A continuation that returns a promise hands on that promise's value, so the next step gets
    // 21 * 2 = 42. Its exception then travels to Catch.
    pending.Then([](int x) { return Promise<int>::Resolved(x * 2); })
        .Then([&](int x) {
            log.push_back(std::to_string(x));
            throw engine::GameError("broken");
        })
        .Catch([&](std::exception_ptr) {
            log.push_back("caught");
            return Unit{};
        });
    EXPECT_TRUE(log.empty());
    // The whole chain runs inside this call, without a frame in between. A promise settles once,
    // so the second Resolve is refused.
    EXPECT_TRUE(pending.Resolve(21));
    EXPECT_FALSE(pending.Resolve(1));
    EXPECT_THAT(log, ElementsAre("42", "caught"));
}

TEST(Promise, AnUnhandledRejectionIsLogged) {
    std::string text;
    auto capture = engine::Log::Captured().Connect([&](const engine::LogEntry& entry) { text = entry.text; });
    { Pending<int>().Reject(engine::GameError("lost")); }
    // The promise was a temporary and is gone by now, so nobody can attach a handler any more.
    EXPECT_EQ(text, "unhandled promise rejection: lost");
}

TEST(Promise, AContinuationOfAnOwnerEndsWithIt) {
    std::vector<std::string> log;
    Pending<int> pending;
    auto owner = Make<Named>("owner", log);
    // Passing the owner ties the continuation to its life; the value arrives after the owner has
    // ended and is not delivered to it.
    pending.Then(*owner, [&](int) { log.push_back("late"); });
    owner->Dispose();
    pending.Resolve(1);
    EXPECT_THAT(log, ElementsAre("owner"));
}

}  // namespace
}  // namespace framework
