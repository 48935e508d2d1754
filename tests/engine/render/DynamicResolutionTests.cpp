#include <gtest/gtest.h>

#include "engine/render/DynamicResolution.h"

namespace engine {
namespace {

// A device that needs 1/40 s for a full picture, and less for a coarser one, at 60 pictures a second.
TEST(DynamicResolution, FindsWhatTheDeviceCanDrawAndRarelyAsksForMore) {
    constexpr float Allowed = 1 / 60.0f;
    DynamicResolution resolution(1);
    float now = 1;
    int changes = 0;
    for (int frame = 0; frame < 60 * 600; ++frame) {
        const float next = resolution.Next(std::max(Allowed, now * now / 40), Allowed);
        changes += next != now;
        now = next;
        if (frame == 60 * 10) {
            EXPECT_LT(now, 0.9f);
            changes = 0;
        }
    }
    EXPECT_GE(now, 0.75f);
    EXPECT_LE(changes, 20) << "in ten minutes";

    for (int second = 0; second < 60; ++second) resolution.Next(3, Allowed);  // loading
    EXPECT_EQ(resolution.Next(Allowed, Allowed), now);
    for (int frame = 0; frame < 60 * 1000; ++frame) now = resolution.Next(Allowed, Allowed);
    EXPECT_EQ(now, 1);
}

}  // namespace
}  // namespace engine
