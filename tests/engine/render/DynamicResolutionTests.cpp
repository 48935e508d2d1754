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

TEST(DynamicResolution, SeesFiveMissingPicturesASecondAndNotThatTheyComeUnevenly) {
    DynamicResolution weak(1), uneven(1);
    float now = 1;
    for (int frame = 0; frame < 60 * 600; ++frame) {
        if (frame < 60 * 5) now = weak.Next(std::max(1 / 60.0f, now * now / 55), 1 / 60.0f);
        const float late = float(frame * 7 % 11 - 5) / 1000;
        ASSERT_EQ(uneven.Next(1 / 60.0f + late, 1 / 60.0f), 1);
    }
    EXPECT_LT(now, 1);
}

// A slow display, or a busy processor: coarser pictures take as long.
TEST(DynamicResolution, StaysFineWhereCoarserPicturesAreNoFaster) {
    DynamicResolution resolution(1);
    int fine = 0;
    for (int frame = 0; frame < 30 * 600; ++frame) fine += resolution.Next(1 / 30.0f, 1 / 60.0f) == 1;
    EXPECT_GT(fine, 30 * 500) << "in ten minutes";

    // Coarser ones are faster, but not enough: that is still better.
    DynamicResolution weak(1);
    float now = 1;
    for (int frame = 0; frame < 2000; ++frame) now = weak.Next(now * now / 10, 1 / 60.0f);
    EXPECT_EQ(now, 0.5f);
}

}  // namespace
}  // namespace engine
