/*
 * Checks that a pool lends out its objects again without letting an earlier user reach a later
 * one. Condense gathers the live objects at the front, and GetFreeObject then hands out those
 * behind them. The later tests build on that with subscriptions: Subscribe lends an operation
 * through a link, Invoke calls what is lent, and a link ends by itself, by Dispose or with its
 * owner. Each test makes its own pool, so no state passes between them.
 */
#include <gmock/gmock.h>

#include "framework/lifetime/ADisposable.h"
#include "framework/lifetime/ImplicitlyDisposablesContainer.h"
#include "framework/pools/SubscribeOpPool.h"

namespace framework {
namespace {

using testing::ElementsAre;

// The smallest object a pool can hold: it counts as disposed until Start arms it, so one that was
// handed out but not started is free again at the next condensing.
struct Act : public virtual IBaseDisposable {
    void Start(int n) { number = n, running = true; }
    bool IsDisposed() const override { return !running; }
    void Dispose() override { running = false; }
    int number = 0;
    bool running = false;
};

std::vector<int> Numbers(const Pool<Act>& pool) {
    std::vector<int> numbers;
    for (auto& act : pool.Objects()) numbers.push_back(act->number);
    return numbers;
}

// With 1 and 3 ended, the last live object, 4, swaps places with the gap at 1. The live ones are
// then 0, 4, 2 and the ended ones 3, 1 lie behind them. Live objects before the first gap keep
// their places.
TEST(Pool, CondensingMovesTheLastLiveObjectsIntoTheGaps) {
    struct Case {
        std::vector<int> ended;
        int live;
        std::vector<int> order;
    } cases[] = {{{1, 3}, 3, {0, 4, 2, 3, 1}},
                 {{}, 5, {0, 1, 2, 3, 4}},
                 {{0, 1, 2, 3, 4}, 0, {0, 1, 2, 3, 4}},
                 {{0}, 4, {4, 1, 2, 3, 0}},
                 {{4}, 4, {0, 1, 2, 3, 4}}};
    for (auto& [ended, live, order] : cases) {
        Pool<Act> pool;
        for (int i = 0; i < 5; ++i) pool.GetFreeObject()->Start(i);
        for (int i : ended) pool.Objects()[static_cast<std::size_t>(i)]->Dispose();
        EXPECT_EQ(pool.Condense(), live);
        EXPECT_EQ(Numbers(pool), order);
        // The free objects are handed out from the first place behind the live ones, in order, and
        // nothing new is made while they last.
        for (std::size_t i = 0; i < ended.size(); ++i) {
            EXPECT_EQ(pool.GetFreeObject(), pool.Objects()[static_cast<std::size_t>(live) + i].get());
        }
        EXPECT_EQ(pool.Objects().size(), 5u);
    }
}

// With a period of 3, the third and the sixth call condense first. The two unarmed objects are
// freed before the third hand-out, so the count goes 1, 2 and back to 1.
TEST(Pool, APeriodCondensesBeforeEveryNthHandOut) {
    Pool<Act> pool(10, 3);
    std::vector<int> counts;
    for (int i = 0; i < 7; ++i) {
        pool.GetFreeObject();  // never armed, so each condensing frees it
        counts.push_back(pool.Count());
    }
    EXPECT_THAT(counts, ElementsAre(1, 2, 1, 2, 3, 1, 2));
}

TEST(Pool, AnOldLinkCannotTouchTheObjectsNextUser) {
    auto pool = Make<SubscribeOpPool<>>();
    auto owner = Make<ImplicitlyDisposablesContainer>();
    std::vector<std::string> log;
    // The cast makes the call use the Add of ADisposable, which gives back the link that is tested
    // as a bool below.
    auto first =
        static_cast<ADisposable&>(*owner).Add(pool->Subscribe([&] { log.push_back("first"); }, true));
    EXPECT_TRUE(first);
    pool->Invoke();
    EXPECT_FALSE(first);
    pool->Invoke();
    auto second = pool->Subscribe([&] { log.push_back("second"); }, false);
    ASSERT_EQ(pool->Objects().size(), 1u);  // the same object
    // Both the stale link and the owner that kept it now end a loan that is already over. The
    // object has a new user by then, so neither may end the second subscription.
    first.Dispose();
    owner->Dispose();
    EXPECT_TRUE(second);
    pool->Invoke();
    EXPECT_THAT(log, ElementsAre("first", "second"));

    pool->Dispose();
    EXPECT_FALSE(pool->Subscribe([] {}, true));
    // The link outlives its pool here, and disposing it must still work and leave it empty.
    pool = nullptr;
    engine::DeferredRelease::Get().Drain();
    second.Dispose();
    EXPECT_FALSE(second);
}

TEST(Pool, ALoanEndsWithAnOwnerWhoseConstructorFails) {
    struct Broken : ADisposable {
        explicit Broken(SubscribeOpPool<>& pool) {
            // The callback captures an object that is gone once the constructor throws. The loan
            // has to end with the base part, or Invoke below would call into it.
            Add(pool.Subscribe([this] { ADD_FAILURE() << IsDisposed(); }, true));
            throw engine::GameError("broken");
        }
    };
    SubscribeOpPool<> pool;
    EXPECT_THROW(Make<Broken>(pool), engine::GameError);
    pool.Invoke();
}

TEST(SubscribeOpPool, CallbacksMaySubscribeEndAndFailWhileTheyAreCalled) {
    SubscribeOpPool<int> pool;
    std::vector<std::string> log;
    Lent<IOperation<int>> self, late;
    self = pool.Subscribe([&](int) { log.push_back("self"), self.Dispose(); }, false);
    self.Get()->SetOnNext([&](int) { log.push_back("never"); });
    pool.Subscribe([](int) { throw engine::GameError("broken"); }, true);
    auto last = pool.Subscribe(
        [&](int) { late = pool.Subscribe([&](int n) { log.push_back(std::to_string(n)); }, true); }, true);
    last.Get()->SetOnNext([&](int) { log.push_back("next"); });
    pool.Invoke(1);
    EXPECT_THAT(log, ElementsAre("self", "next"));
    pool.Invoke(2);
    EXPECT_THAT(log, ElementsAre("self", "next", "2"));
    // By now self has ended itself and the others were subscribed for one call, so nothing is
    // live.
    EXPECT_EQ(pool.Condense(), 0);
}

TEST(ImplicitlyDisposablesContainer, WhatEndsByItselfLeavesAtOnce) {
    struct Effect : ADisposable {};
    auto container = Make<ImplicitlyDisposablesContainer>();
    auto ended = container->Add(Make<Effect>()), running = container->Add(Make<Effect>());
    ended->Dispose();
    // Remove finds nothing, because the effect left the container the moment it ended.
    EXPECT_FALSE(container->Remove(ended.Get()));
    container->Dispose();
    EXPECT_TRUE(running->IsDisposed());
}

}  // namespace
}  // namespace framework
