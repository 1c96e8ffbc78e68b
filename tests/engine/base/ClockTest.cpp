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
    EXPECT_NEAR(frames(1, 0.11), 0.03, 0.001);
    EXPECT_NEAR(frames(30, 0.02), 0.02, 0.001);
    Clock::BeginFrame(0.5);
    Clock::FixedStepScope step;
    EXPECT_EQ(Clock::SmoothedFrameTime(), Clock::FixedStep);
}
