/*
 * Plays out courses of steps and compares the row's order, its restart after an interruption and
 * its fallbacks with short texts such as "a1 m2".
 */
#include <gmock/gmock.h>

#include "app/Surroundings.h"
#include "enemies/BehaviourSequence.h"
#include "framework/TestContext.h"

namespace game {
namespace {

using Action = BehaviourSequenceAction;

// The next steps as their texts, as if each had run to its end; "!" stands for an interruption.
std::string Play(const std::vector<std::string>& texts, std::size_t attacks, std::size_t movements,
                 std::string_view course) {
    const Surroundings surroundings;
    BehaviourSequence sequence(texts, attacks, movements);
    std::optional<Action> previous;
    std::string played;
    for (const char each : course) {
        if (each == '!') previous.reset();
        const auto next = sequence.GetNext(previous);
        previous = next.Next;
        played += (next.Next == Action::Attack ? "a" : "m") + std::to_string(next.Index + 1) + " ";
    }
    return played;
}

TEST(BehaviourSequence, FollowsTheRowAndBeginsAnewAfterFrost) {
    // The ! is itself a step: the fifth one starts again at a1 instead of going on to m2.
    EXPECT_EQ(Play({"a1", " M2 ", "a2"}, 2, 2, "....!..."), "a1 m2 a2 a1 a1 m2 a2 a1 ");
    // An empty row alternates, movement first.
    EXPECT_EQ(Play({}, 1, 1, "...!."), "m1 a1 m1 m1 a1 ");
    EXPECT_EQ(Play({""}, 1, 1, ".."), "m1 a1 ");
    EXPECT_EQ(Play({"a0", "a"}, 1, 1, ".."), "a1 a1 ");
}

TEST(BehaviourSequence, SaysWhatARowLacks) {
    framework::CapturedLog log;
    // Neither m3 of 2 movements nor a1 of 0 attacks exists; both are still played, and two lines
    // are logged.
    EXPECT_EQ(Play({"m3", "a1"}, 0, 2, ".."), "m3 a1 ");
    EXPECT_EQ(log.lines.size(), 2u);
}

}  // namespace
}  // namespace game
