/*
 * Feeds timers and a frame-rate average with made-up frame lengths, so that the expected numbers
 * follow from arithmetic and no real time passes. Waits and pulses share the callback `fire`, and
 * the tests read its count from `fired` after stepping the timers with OnUpdate.
 */
#include <gmock/gmock.h>

#include "app/FPSCounterService.h"
#include "app/WaitSys.h"

namespace game {
namespace {

using testing::ElementsAre;
using testing::FloatNear;

class WaitSysTest : public testing::Test {
protected:
    std::shared_ptr<WaitSys> timers = framework::Make<WaitSys>();
    int fired = 0;
    const framework::Action fire = [this] { ++fired; };
};

TEST_F(WaitSysTest, AWaitFiresOnceWhenItsTimeIsOver) {
    timers->StartWaitActivity(fire, 0.25f, false);
    std::vector<int> counts;
    for (int i = 0; i < 4; ++i) {
        timers->OnUpdate(0.1f);
        counts.push_back(fired);
    }
    EXPECT_THAT(counts, ElementsAre(0, 0, 1, 1));
    timers->StartWaitActivity(fire, -1, false);
    timers->OnUpdate(0);
    EXPECT_EQ(fired, 2);
}

TEST_F(WaitSysTest, APulseCatchesUpWithASlowFrame) {
    std::vector<float> late;
    timers->StartPulseActivity([&](float left) { late.push_back(left); }, 0.1f);
    timers->OnUpdate(0.35f);
    // Pulses were due at 0.1, 0.2 and 0.3 in a frame that ended at 0.35, so the first is told 0.1
    // - 0.35 = -0.25.
    EXPECT_THAT(late,
                ElementsAre(FloatNear(-0.25f, 1e-5f), FloatNear(-0.15f, 1e-5f), FloatNear(-0.05f, 1e-5f)));
}

TEST_F(WaitSysTest, NoPulseHoldsTheGameUp) {
    EXPECT_FALSE(timers->StartPulseActivity(fire, 0));
    EXPECT_FALSE(timers->StartPulseActivity([](float) {}, -1));
    const auto pulse = timers->StartPulseActivity(fire, 1 / 60.0f);
    timers->StartPulseActivity([&] { pulse.Dispose(); }, 1 / 60.0f);
    // Worth 600 million pulses at 60 a second, so catching up needs a limit. The other pulse also
    // ends this one in the middle of the update.
    timers->OnUpdate(1e7f);  // the machine slept for months
    EXPECT_GT(fired, 0);
    EXPECT_LT(fired, 1000);
}

TEST_F(WaitSysTest, AGuaranteedWaitIsNeverLost) {
    const auto wait = timers->StartWaitActivity(fire, 10, true);
    wait.Dispose();
    wait.Dispose();
    EXPECT_EQ(fired, 1);
    timers->StartWaitActivity(fire, 10, true);
    timers->StartWaitActivity(fire, 10, false);
    timers->Dispose();
    // Of the two waits only the guaranteed one fires on disposal; afterwards nothing new can be
    // started.
    EXPECT_EQ(fired, 2);
    EXPECT_FALSE(timers->StartWaitActivity(fire, 1, true));
}

TEST(FPSCounterTest, AveragesTheLastFrames) {
    FPSCounterService counter;
    counter.Update(1 / 64.0f);
    EXPECT_EQ(counter.AverageFPS(), 3);  // 64 / 20
    for (int i = 0; i < 20; ++i) counter.Update(i % 2 ? 1 / 64.0f : 1 / 32.0f);
    // (10 * 64 + 10 * 32) / 20: the rates are averaged, not the times, which would give about 43.
    EXPECT_EQ(counter.AverageFPS(), 48);
    for (int i = 0; i < 20; ++i) counter.Update(0);
    EXPECT_EQ(counter.AverageFPS(), 0);
}

}  // namespace
}  // namespace game
