/*
 * Drives Clock by hand with given frame lengths and checks the smoothed frame time and the scaled
 * game time. Clock's state is static and shared, so each test begins with Restart.
 */
#include <cmath>

#include <gtest/gtest.h>

#include "engine/base/Clock.h"

using namespace engine;

TEST(Clock, ASingleLongFrameHardlyShowsInTheSmoothedTime) {
    Clock::Restart();
    auto frames = [](int count, double seconds) {
        while (count-- > 0) Clock::BeginFrame(seconds);
        return Clock::SmoothedFrameTime();
    };
    EXPECT_FLOAT_EQ(frames(1, 0.01), 0.01f);
    // A new frame counts for a fifth: 0.01 + (0.11 - 0.01) / 5 = 0.03.
    EXPECT_NEAR(frames(1, 0.11), 0.03, 0.001);
    EXPECT_NEAR(frames(30, 0.02), 0.02, 0.001);
    Clock::BeginFrame(0.5);
    Clock::FixedStepScope step;
    EXPECT_EQ(Clock::SmoothedFrameTime(), Clock::FixedStep);
}

TEST(Clock, AScaleChangesGameTimeAlone) {
    Clock::Restart();
    // Game times add up over the rows. Zero, negative and NaN scales stop game time, and 1e30 adds
    // just 10 seconds to a frame of 0.1, a scale of 100.
    struct {
        float scale;
        double gameTime;
    } frames[] = {{2, 0.2}, {0.5f, 0.25}, {0, 0.25}, {-3, 0.25}, {NAN, 0.25}, {1e30f, 10.25}};
    for (auto [scale, gameTime] : frames) {
        Clock::SetTimeScale(scale);
        double before = Clock::GameTime();
        Clock::BeginFrame(0.1);
        EXPECT_NEAR(Clock::GameTime(), gameTime, 1e-6) << scale;
        EXPECT_NEAR(Clock::FrameTime(), gameTime - before, 1e-6) << scale;
        EXPECT_FLOAT_EQ(Clock::UnscaledFrameTime(), 0.1f);
    }
    Clock::Restart();
    EXPECT_EQ(Clock::TimeScale(), 1);
}
