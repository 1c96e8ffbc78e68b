#pragma once

#include <cstdint>

namespace engine {

// The clocks of the program. Each has its own users, so none stands in for another:
// frame time and game time move what is seen, real time ends what must end however slow the frames are, the device's
// date is what the player reads on the wall.
// They run by themselves, or stand still until the caller steps them (see UseSteppedTime).
class Clock {
public:
    // The length of a fixed step, in seconds.
    static constexpr float FixedStep = 0.02f;

    // Seconds that the current frame covers. Inside a fixed step: the step's length.
    static float FrameTime();
    // The sum of all frame times.
    static double GameTime();
    // Whether game time has come to a moment. A sum of frames may miss it by a rounding error, and whoever waits for it
    // would wait a frame too long.
    static bool HasReached(double gameTime);
    // Counts the frames, from 1 on.
    static int64_t Frame();

    // Seconds since the program started, running on while it is paused. Any thread may ask.
    static double RealTime();
    // The device's date, universal time, in ticks of 100 ns since year 1.
    static int64_t UtcTicks();
    // What the device's zone adds to universal time, in ticks.
    static int64_t ZoneTicks();

    // From now on real time and date move by StepReal alone. The zone is universal time.
    static void UseSteppedTime(int64_t utcTicks = DefaultUtcTicks);
    static void UseRunningTime();
    static bool IsStepped();
    static void StepReal(double seconds);

    // For the frame loop.
    static void Restart();
    static void BeginFrame(double seconds);
    class FixedStepScope {
    public:
        FixedStepScope();
        ~FixedStepScope();
    };

private:
    // 2024-01-01, noon.
    static constexpr int64_t DefaultUtcTicks = 638'397'072'000'000'000;
};

}
