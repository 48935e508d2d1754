/*
 * Puts callbacks, signals, Guard and the release queue through changes that happen while they are
 * at work: a callback that replaces itself, listeners that disconnect, join, raise again and
 * throw, and destructors that queue further objects. Log and the queue are shared by the whole
 * process, so the tests put back or empty what they use.
 */
#include <gtest/gtest.h>

#include <string>
#include <vector>

#include "engine/core/DeferredRelease.h"
#include "engine/core/GameError.h"
#include "engine/core/Log.h"

namespace {

using namespace engine;

TEST(Callback, MayBeReplacedWhileItRuns) {
    Callback<std::string()> call;
    call = [&call, text = std::string("a text too long to be kept in place")] {
        // The assignment replaces the very closure that is running. Its text lives on the heap, so
        // the return below would read freed memory if the closure weren't kept until the call
        // ends.
        call = [] { return std::string("next"); };
        return text;
    };
    EXPECT_EQ(call(), "a text too long to be kept in place");
    EXPECT_EQ(call(), "next");
}

TEST(Signal, ListenersComeGoAndFailWhileItIsRaised) {
    Signal<int> signal;
    std::string heard;
    Connection first, second, third, late;
    first = signal.Connect([&](int value) {
        heard += "a";
        second = nullptr;
        late = signal.Connect([&](int) { heard += "d"; });
        if (value > 0) signal.Raise(value - 1);
        throw GameError("the others still hear it");
    });
    second = signal.Connect([&](int) { heard += "b"; });
    third = signal.Connect([&](int) { heard += "c"; });
    signal.Raise(1);
    // Raise(1) hears a, which drops b and raises 0; that hears a and c, and then the outer round
    // reaches c. The d joined during a round and has to wait for the next one.
    EXPECT_EQ(heard, "aacc");
    heard.clear();
    first = nullptr;
    signal.Raise(0);
    EXPECT_EQ(heard, "cd");
    signal.Clear();
    EXPECT_EQ(signal.Count(), 0u);
}

TEST(Guard, LogsWhatItStops) {
    std::vector<std::string> captured, written;
    // The listener lives as long as the returned connection, which is why it is kept in a
    // variable.
    const auto all = Log::Captured().Connect([&](const LogEntry& entry) { captured.push_back(entry.text); });
    const auto some = Log::Written().Connect([&](const LogEntry& entry) { written.push_back(entry.text); });
    const LogLevel before = Log::Minimum();
    Log::SetMinimum(LogLevel::Error);
    Log::Warning("quiet");
    EXPECT_FALSE(Guard("timer", [] { throw GameError("boom"); }));
    EXPECT_FALSE(Guard("timer", [] { throw 7; }));
    EXPECT_TRUE(Guard("timer", [] {}));
    // The minimum is global, so the tests that follow need the old one back.
    Log::SetMinimum(before);
    EXPECT_EQ(captured, (std::vector<std::string>{"quiet", "timer: boom", "timer: unknown error"}));
    EXPECT_EQ(written, (std::vector<std::string>{"timer: boom", "timer: unknown error"}));
}

TEST(DeferredRelease, ReleasesWhatIsHandedInMeanwhile) {
    struct Chain {
        explicit Chain(int& count, int rest) : released(count) {
            if (rest > 0) next = std::make_shared<Chain>(count, rest - 1);
        }
        ~Chain() {
            ++released;
            // Runs in the middle of Drain, so the queue grows while it is being emptied.
            if (next) DeferredRelease::Get().Keep(std::move(next));
        }
        int& released;
        std::shared_ptr<Chain> next;
    };
    auto& queue = DeferredRelease::Get();
    // Empties what earlier tests may have left, which would spoil the count below.
    queue.Drain();
    int released = 0;
    queue.Keep(std::make_shared<Chain>(released, 2));
    queue.Bury(new Chain(released, 0), [](void* object) { delete static_cast<Chain*>(object); });
    EXPECT_EQ(released, 0);
    // Three links of the chain and the buried one, all within a single call.
    EXPECT_EQ(queue.Drain(), 4u);
    EXPECT_EQ(released, 4);
}

}  // namespace
