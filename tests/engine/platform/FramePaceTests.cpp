#include <gtest/gtest.h>

#include "engine/platform/FramePace.h"

namespace engine {
namespace {

// Plays a second on a display that lets the program wait for its picture, or doesn't.
int FramesInASecond(double rate, double display, bool waits, double work = 0.004) {
    int frames = 0;
    for (double now = 0; now < 1 - 1e-6; ++frames) {
        const double start = now;
        now += work;
        if (waits) now = std::ceil(now * display - 1e-6) / display;
        now += PauseAfterFrame(now - start, rate, display);
    }
    return frames;
}

TEST(FramePace, ShowsAsManyPicturesAsAreAskedForWhateverTheDisplay) {
    const struct {
        double rate, display;
        int waiting, free;
    } cases[] = {
        {60, 60, 60, 60},  {60, 120, 60, 60}, {30, 60, 30, 30},
        {30, 120, 30, 30}, {60, 144, 72, 60},  // evenly, rather than now and then one picture twice as long
        {60, 75, 75, 60},  {60, 59, 59, 60},  {60, 30, 30, 60},
    };
    for (const auto& [rate, display, waiting, free] : cases) {
        EXPECT_EQ(FramesInASecond(rate, display, true), waiting) << rate << " on " << display;
        EXPECT_EQ(FramesInASecond(rate, display, false), free) << rate << " on " << display;
    }
    EXPECT_EQ(FramesInASecond(30, 60, true, 0.020), 30) << "as much work as fits";
}

}  // namespace
}  // namespace engine
