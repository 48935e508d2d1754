/*
 * Checks how the promise of a tween reacts to the two ways of stopping it. Kill leaves the promise
 * pending, while disposing the tween through AsDisposable brings it to its end value and settles
 * the promise.
 */
#include <gtest/gtest.h>

#include "engine/scene/Frame.h"
#include "framework/scene/TweenExtensions.h"

namespace framework {

TEST(TweenExtensions, EndATweenAndWaitForItsEnd) {
    engine::Frame frame;
    float value = 0;
    const auto start = [&] { return engine::Tween::Between(0.f, 1.f, 5, [&](float v) { value = v; }); };

    const auto stopped = start();
    const auto never = ToPromise(stopped);
    stopped.Kill();
    EXPECT_TRUE(never.IsPending());

    const auto tween = start();
    const auto promise = ToPromise(tween);
    frame.Step(0.1f);
    EXPECT_TRUE(promise.IsPending());
    AsDisposable(tween)->Dispose();
    EXPECT_FALSE(promise.IsPending());
    EXPECT_EQ(value, 1);
}

}  // namespace framework
