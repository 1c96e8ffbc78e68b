/*
 * Keeps the frame clocks and the real clock apart. BeginFrame advances the former once per frame,
 * scaled by the time scale, and the getters only read them. Real time and the date come from the
 * system, or from stepped values that StepReal moves. The stepped values are atomic, while the
 * frame clocks are plain and must stay on the thread of the frame loop.
 */
#include "engine/base/Clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>

#include "engine/base/DateTime.h"

namespace engine {
namespace {

constexpr double RoundingError = 0.0001;
// Of the newest frame in the smoothed time.
constexpr double NewestShare = 0.2;
// A frame must end before the next one, with all fixed steps that it takes.
constexpr float LargestTimeScale = 100;

struct FrameClocks {
    double timeScale = 1;
    double unscaledFrameTime = 0;
    double frameTime = 0;
    double smoothedFrameTime = 0;
    double gameTime = 0;
    int64_t frame = 0;
    int fixedSteps = 0;
} frames;

// Each counts while the device sleeps, which std::chrono::steady_clock need not do.
#ifdef CLOCK_BOOTTIME
constexpr clockid_t RealClock = CLOCK_BOOTTIME;
#else
constexpr clockid_t RealClock = CLOCK_MONOTONIC;
#endif

double RealClockSeconds() {
    std::timespec now{};
    clock_gettime(RealClock, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

const double start = RealClockSeconds();
std::atomic<bool> stepped = false;
std::atomic<double> steppedSeconds = 0;
std::atomic<int64_t> steppedStartTicks = 0;

}

void Clock::SetTimeScale(float scale) {
    // The order of the arguments matters: std::max returns its first one if the comparison fails,
    // so a scale that is not a number becomes 0.
    frames.timeScale = std::min(std::max(0.0f, scale), LargestTimeScale);
}
float Clock::TimeScale() {
    return static_cast<float>(frames.timeScale);
}

float Clock::UnscaledFrameTime() {
    return static_cast<float>(frames.unscaledFrameTime);
}
float Clock::FrameTime() {
    return frames.fixedSteps > 0 ? FixedStep : static_cast<float>(frames.frameTime);
}
float Clock::SmoothedFrameTime() {
    return frames.fixedSteps > 0 ? FixedStep : static_cast<float>(frames.smoothedFrameTime);
}
double Clock::GameTime() {
    return frames.gameTime;
}
bool Clock::HasReached(double gameTime) {
    // Waiting for 1.0 ends at 0.99995, but not yet at 0.9998.
    return gameTime <= frames.gameTime + RoundingError;
}

int64_t Clock::Frame() {
    return frames.frame;
}

double Clock::RealTime() {
    if (stepped) return steppedSeconds;
    return RealClockSeconds() - start;
}

int64_t Clock::UtcTicks() {
    if (stepped) return steppedStartTicks + static_cast<int64_t>(steppedSeconds * TimeSpan::TicksPerSecond);
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    // Nanoseconds divided by 100 are ticks, counted on from the Unix epoch.
    return DateTime::UnixEpochTicks + std::chrono::duration_cast<std::chrono::nanoseconds>(sinceEpoch).count() / 100;
}

int64_t Clock::ZoneTicks() {
    if (stepped) return 0;
    std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    return local.tm_gmtoff * TimeSpan::TicksPerSecond;
}

void Clock::UseSteppedTime(int64_t utcTicks) {
    steppedStartTicks = utcTicks;
    steppedSeconds = 0;
    // Set last, so that a thread which sees the switch also sees the new date and the zeroed
    // seconds.
    stepped = true;
}

void Clock::UseRunningTime() {
    stepped = false;
}
bool Clock::IsStepped() {
    return stepped;
}
void Clock::StepReal(double seconds) {
    // A read and a write, not one atomic step, so a single thread has to do the stepping.
    steppedSeconds = steppedSeconds + seconds;
}
void Clock::Restart() {
    // Also sets the time scale back to 1. Stepped time is left as it is.
    frames = {};
}

void Clock::BeginFrame(double seconds) {
    frames.unscaledFrameTime = seconds;
    seconds *= frames.timeScale;
    frames.frameTime = seconds;
    // The first frame is taken whole, so the average doesn't climb from 0; this needs the count
    // from before its increment. Later, 0.02 followed by a frame of 0.12 gives 0.02 + 0.1 * 0.2 =
    // 0.04.
    frames.smoothedFrameTime += (seconds - frames.smoothedFrameTime) * (frames.frame == 0 ? 1 : NewestShare);
    frames.gameTime += seconds;
    ++frames.frame;
}

Clock::FixedStepScope::FixedStepScope() {
    // A count and not a flag, so that the end of an inner scope doesn't end the outer one.
    ++frames.fixedSteps;
}
Clock::FixedStepScope::~FixedStepScope() {
    --frames.fixedSteps;
}

}
