#pragma once

#include <cstdint>

namespace engine {

// The program's clocks, which are not interchangeable: frame time and game time drive what is seen, real time is for
// timeouts that must not depend on the frame rate, and the device's date is the player's wall clock. They run by
// themselves, or stand still until the caller steps them (see UseSteppedTime).
class Clock {
public:
    // The length of a fixed step, in seconds.
    static constexpr float FixedStep = 0.02f;

    // How fast game time runs, up to 100: 0 halts the game, and the frames go on. 1 from the start of each run.
    static void SetTimeScale(float scale);
    static float TimeScale();

    // The current frame's delta time, in seconds. Inside a fixed step: the step's length.
    static float FrameTime();
    // The same, whatever the scale.
    static float UnscaledFrameTime();
    // FrameTime, but a single long frame among short ones hardly shows.
    static float SmoothedFrameTime();
    // The sum of all frame times.
    static double GameTime();
    // Whether game time has reached `gameTime`. A sum of frames may miss it by a rounding error, and the caller would
    // wait a frame too long.
    static bool HasReached(double gameTime);
    // Counts the frames, from 1 on.
    static int64_t Frame();

    // Seconds since the program started, also counting while it is paused or the device sleeps. Thread-safe.
    static double RealTime();
    // The device's date, UTC, in ticks of 100 ns since year 1.
    static int64_t UtcTicks();
    // The UTC offset of the device's time zone, in ticks.
    static int64_t ZoneTicks();

    // From now on real time and date move by StepReal alone. The time zone is UTC.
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
