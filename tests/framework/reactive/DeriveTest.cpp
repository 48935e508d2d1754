/*
 * Checks that derived values agree with their sources whenever they are told or read. A change of
 * a source runs through the chain of Derive calls to the subscribers, and Batch holds the telling
 * back until its end, while Get inside it already gives the present value. The last test repeats
 * this on random webs whose listeners make further changes.
 */
#include <gmock/gmock.h>

#include "engine/core/IRandom.h"
#include "framework/reactive/Batch.h"
#include "framework/reactive/ReactiveProperty.h"

namespace framework {
namespace {

using testing::ElementsAre;

TEST(Derive, ValuesOfOneSourceNeverContradictEachOther) {
    ReactiveProperty<int> left(2);
    auto opened = Derive([](int now) { return now < 2; }, left);
    auto closed = Derive([](int now) { return now < 1; }, left);
    std::vector<bool> told;
    auto open = Derive([](bool a, bool b) { return a && !b; }, opened, closed).Subscribe([&](bool now) {
        told.push_back(now);
    });
    // Going from 2 to 0 turns both opened and closed true. If the last value were worked out
    // between the two, it would briefly be true and that would be told.
    left.Set(0);
    EXPECT_THAT(told, ElementsAre(false));
}

TEST(Derive, WhatIsReadInABatchFollowsFromThePresentValues) {
    ReactiveProperty<int> x(1), y(2);
    auto sum = Derive([](int a, int b) { return a + b; }, x, y);
    auto twice = Derive([](int a) { return 2 * a; }, sum);
    std::vector<int> told;
    auto subscription = twice.Subscribe([&](int now) { told.push_back(now); });
    Batch([&] {
        x.Set(10);
        // Reading inside the batch works out (10 + 2) * 2 at once, but 24 is not told. Subscribers
        // hear 6 on subscribing and 60 after the batch.
        EXPECT_EQ(twice.Get(), 24);
        y.Set(20);
        EXPECT_EQ(twice.Get(), 60);
    });
    EXPECT_THAT(told, ElementsAre(6, 60));
}

TEST(Derive, WhoComesWhileAChangeIsToldHearsItOnce) {
    ReactiveProperty<int> source(1);
    auto next = Derive([](int now) { return now + 1; }, source);
    std::vector<int> told;
    Subscription late;
    // SubscribeChanges tells nothing on subscribing. Its listener runs in the middle of the change
    // to 5, so late hears 6 on joining and must not hear it again when the change reaches next.
    auto first =
        source.SubscribeChanges([&](int) { late = next.Subscribe([&](int now) { told.push_back(now); }); });
    source.Set(5);
    EXPECT_THAT(told, ElementsAre(6));
}

// A web of sums over three numbers, with listeners that change the numbers: whatever is told must be the
// weighted sum of the numbers of that moment, and in the end everybody knows the present one.
TEST(Derive, NoValueInAnyWebIsEverFalse) {
    for (std::uint64_t seed = 0; seed < 200; ++seed) {
        engine::Random random(seed);
        std::vector<ReactiveProperty<int>> numbers(3);
        // The web starts with the three numbers themselves, so row i of weights says how often
        // each number counts in web[i].
        std::vector<ReadOnlyProperty<int>> web(numbers.begin(), numbers.end());
        std::vector<std::array<int, 3>> weights{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
        std::vector<int> heard(15);
        std::vector<Subscription> listeners;
        int budget = 0;
        const auto change = [&] { random.Pick(numbers).Set(random.Range(0, 5)); };
        const auto expected = [&](std::size_t i) {
            int sum = 0;
            for (std::size_t k = 0; k < 3; ++k) sum += weights[i][k] * numbers[k].Get();
            return sum;
        };
        while (web.size() < heard.size()) {
            const auto a = static_cast<std::size_t>(random.Range(0, static_cast<int>(web.size())));
            const auto b = static_cast<std::size_t>(random.Range(0, static_cast<int>(web.size())));
            weights.push_back(weights[a]);
            // The new value is web[a] - web[b], and so is its row of weights: (1, 0, 0) minus (0,
            // 1, 0) gives (1, -1, 0). Both may be the same entry, which gives a constant 0.
            for (std::size_t k = 0; k < 3; ++k) weights.back()[k] -= weights[b][k];
            web.push_back(Derive([](int x, int y) { return x - y; }, web[a], web[b]));
        }
        for (std::size_t i = 0; i < web.size(); ++i) {
            listeners.push_back(web[i].Subscribe([&, i](int now) {
                ASSERT_EQ(now, expected(i)) << "seed " << seed;
                heard[i] = now;
                // The budget ends the chain of listeners that set off each other. A round starts
                // with 5, which allows four reactions. While the listeners are being subscribed it
                // is zero or below, so nothing changes then.
                if (--budget > 0) random.Range(0, 2) ? change() : Batch([&] { change(), change(); });
            }));
        }
        for (int round = 0; round < 20; ++round) {
            budget = 5;
            Batch([&] {
                change();
                const auto i = static_cast<std::size_t>(random.Range(0, 15));
                // Read between two changes of one batch, the value must already include the first.
                ASSERT_EQ(web[i].Get(), expected(i));
                change();
            });
            // A listener that missed the last change would still hold an older value here.
            for (std::size_t i = 0; i < web.size(); ++i) ASSERT_EQ(heard[i], expected(i)) << "seed " << seed;
        }
    }
}

}  // namespace
}  // namespace framework
