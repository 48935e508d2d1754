/*
 * Runs coroutine steps frame by frame and checks when they go on, end, stop and fail. The steps of
 * Diary write lines as they pass, and StepTest adds "done" when the runner calls back, so the
 * order of lines is the result.
 */
#include "app/RunningGame.h"
#include "enemies/steps/StepRunner.h"
#include "framework/TestContext.h"

namespace game {
namespace {

using testing::ElementsAre;

// Steps that write down what they do.
class Diary {
public:
    std::vector<std::string> lines;
    Moment help;

    Step Walk() {
        // Written however the step ends, be it by running through or by being stopped.
        const Finally ended([this] { lines.push_back("home"); });
        lines.push_back("out");
        co_await Wait(0.1f);
        co_await Rest();
        lines.push_back("on");
    }
    Step Rest() {
        const Finally ended([this] { lines.push_back("up"); });
        lines.push_back("down");
        co_await help;
    }
    Step Nothing() { co_return; }
    Step Stumble() {
        co_await Wait(0);
        co_await Fall();
    }
    Step Fall() {
        co_await Wait(0);
        throw engine::GameError("fell");
    }
};

class StepTest : public RunningGame {
protected:
    void Start(Step step) {
        runner.Start(std::move(step), [this] { diary.lines.push_back("done"); });
    }

    Diary diary;
    // Declared after the diary and so destroyed first: steps still running can write their last
    // lines.
    StepRunner runner{Game()};
};

TEST_F(StepTest, RunsThroughWaitsAndOtherSteps) {
    Start(diary.Walk());
    EXPECT_THAT(diary.lines, ElementsAre("out"));
    // Eight frames outlast the wait of 0.1 s.
    Run(8);
    EXPECT_THAT(diary.lines, ElementsAre("out", "down"));
    diary.help.Reach();
    // Reach goes on at once, without another frame.
    EXPECT_THAT(diary.lines, ElementsAre("out", "down", "up", "on", "home", "done"));
}

TEST_F(StepTest, EndsWhatItsBlocksHoldWhenItIsStopped) {
    Start(diary.Walk());
    Run(8);
    runner.Stop();
    // The inner step ends before the outer one, and stopping calls no "done".
    EXPECT_THAT(diary.lines, ElementsAre("out", "down", "up", "home"));
    Run(8);
    EXPECT_EQ(diary.lines.size(), 4u);
}

TEST_F(StepTest, LastsAtLeastAFrame) {
    Start(diary.Nothing());
    EXPECT_THAT(diary.lines, ElementsAre());
    Run(1);
    EXPECT_THAT(diary.lines, ElementsAre("done"));
}

TEST_F(StepTest, IsDoneWhenItFails) {
    framework::CapturedLog log;
    Start(diary.Stumble());
    Run(3);
    EXPECT_THAT(diary.lines, ElementsAre("done"));
    EXPECT_THAT(log.lines, ElementsAre(testing::HasSubstr("fell")));
}

}  // namespace
}  // namespace game
