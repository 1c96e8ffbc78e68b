/*
 * Starts and ends a world of objects, and steps it by hand when a test drives it. Each frame waits
 * for answers, then moves the clock, then runs the frame, so callbacks already see the new time.
 */
#include "engine/object/ObjectRun.h"

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Routine.h"
#include "engine/object/DelayedCalls.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/Scene.h"

namespace engine {

ObjectRun::ObjectRun() {
    Clock::Restart();
    FrameLoop::Restart();
}

ObjectRun::~ObjectRun() {
    FrameLoop::Quit();
    // The survivors' last callbacks may leave new objects behind.
    do {
        Scenes::RemoveAll();
        ObjectRoots::Survivors().DestroyAll();
    } while (!Scenes::Loaded().empty());
    // Cleared only after the last object is gone, since final callbacks may still start routines
    // or delayed calls.
    Routines::Clear();
    DelayedCalls::Clear();
    Answers::Clear();
    FrameLoop::Restart();
    Clock::UseRunningTime();
}

SteppedRun::SteppedRun() {
    Clock::UseSteppedTime();
    // The seed is read after the switch to stepped time, which makes it repeatable.
    Random::Shared() = Random(Clock::UtcTicks());
}

void SteppedRun::Step(double seconds) {
    Answers::WaitForDue(patience);
    Clock::StepReal(seconds);
    FrameLoop::Step(seconds);
    if (afterStep) afterStep();
}

void SteppedRun::Run(double seconds) {
    // Stopping at half a frame absorbs rounding: 0.1 seconds gives three frames, not a fourth for
    // a tiny remainder.
    double left = seconds;
    do {
        Step(Frame);
        left -= Frame;
    } while (left > Frame / 2);
}

bool SteppedRun::RunUntil(const std::function<bool()>& condition, double seconds) {
    for (double left = seconds; left > 0; left -= Frame) {
        if (condition()) return true;
        Step(Frame);
    }
    return condition();
}

}
