/*
 * Runs a frame in a fixed order: input and answers, early callbacks, fixed steps, frame callbacks,
 * delayed calls and routines, then timers, animation, late callbacks, layout and, if the frame is
 * drawn, drawing. All calls share one LoopState. Objects handed to FreeAtEndOfFrame stay alive
 * until the step ends or Restart is called, so code later in the frame can still reach them.
 */
#include "engine/object/FrameLoop.h"

#include <algorithm>
#include <array>
#include <vector>

#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Routine.h"
#include "engine/object/CallbackLists.h"
#include "engine/object/DelayedCalls.h"

namespace engine {
namespace {

// Sums of frame times miss a multiple of the step's length by rounding errors.
constexpr double StepTolerance = 0.000001;

struct LoopState {
    std::array<Event<>, static_cast<size_t>(Phase::Count)> phases;
    Event<bool> paused;
    std::vector<std::unique_ptr<Tracked>> destroyed;
    double fixedTime = 0;
    int drawInterval = 1;
    bool visible = true;
    bool quitting = false;
};

LoopState& State() {
    static auto* state = new LoopState;
    return *state;
}

void LogFailure() {
    Log::CurrentException("the frame loop");
}

void Raise(Phase phase) {
    FrameLoop::At(phase).CallEach(LogFailure);
}

void FreeDestroyed() {
    std::vector<std::unique_ptr<Tracked>> destroyed;
    // Swapped out first, so a destructor that hands over another object adds it to the state's
    // list and not to the one being cleared; it is freed the next time.
    destroyed.swap(State().destroyed);
}

void RunFixedSteps(double seconds) {
    double& left = State().fixedTime;
    left += seconds;
    // What is left carries over: if a step were 0.02, then 0.05 seconds would run two and leave
    // 0.01. The tolerance can take `left` slightly below 0, which later frames make up for.
    while (left + StepTolerance >= Clock::FixedStep) {
        left -= Clock::FixedStep;
        Clock::FixedStepScope step;
        CallbackLists::Run(FrameCallback::FixedStep);
        Raise(Phase::FixedStep);
    }
}

}

void FrameLoop::Step(double seconds) {
    double before = Clock::GameTime();
    Clock::BeginFrame(seconds);
    // Measured from the clock, so that fixed steps keep to game time and not to `seconds`.
    double gameSeconds = Clock::GameTime() - before;
    Raise(Phase::Input);
    Log::Deliver();
    Answers::Deliver();
    Raise(Phase::Answers);
    CallbackLists::Run(FrameCallback::EarlyFrame);
    RunFixedSteps(gameSeconds);
    CallbackLists::Run(FrameCallback::Frame);
    DelayedCalls::Run();
    Routines::Resume();
    Raise(Phase::Timers);
    Raise(Phase::Animation);
    CallbackLists::Run(FrameCallback::LateFrame);
    Raise(Phase::Layout);
    Routines::ResumeEndOfFrame();
    if (IsDrawn()) {
        Raise(Phase::Drawing);
        Raise(Phase::Finishing);
    }
    FreeDestroyed();
}

Event<>& FrameLoop::At(Phase phase) {
    return State().phases[static_cast<size_t>(phase)];
}

void FrameLoop::SetDrawInterval(int frames) {
    // At least 1, because IsDrawn divides the frame number by it; 3 draws frames 0, 3 and 6.
    State().drawInterval = std::max(frames, 1);
}
int FrameLoop::DrawInterval() {
    return State().drawInterval;
}
void FrameLoop::SetVisible(bool visible) {
    State().visible = visible;
}
bool FrameLoop::IsDrawn() {
    return State().visible && Clock::Frame() % State().drawInterval == 0;
}

void FrameLoop::Pause(bool paused) {
    CallbackLists::TellPaused(paused);
    Paused().CallEach(LogFailure, paused);
}

Event<bool>& FrameLoop::Paused() {
    return State().paused;
}

void FrameLoop::Focus(bool focused) {
    CallbackLists::TellFocused(focused);
}

void FrameLoop::Quit() {
    if (State().quitting) return;
    // Set before the callbacks, so that they see IsQuitting as true and a nested Quit returns at
    // once.
    State().quitting = true;
    CallbackLists::TellQuit();
}

bool FrameLoop::IsQuitting() {
    return State().quitting;
}

void FrameLoop::FreeAtEndOfFrame(std::unique_ptr<Tracked> destroyed) {
    State().destroyed.push_back(std::move(destroyed));
}

// Listeners of the phases and of Paused are kept.
void FrameLoop::Restart() {
    FreeDestroyed();
    State().fixedTime = 0;
    State().drawInterval = 1;
    State().visible = true;
    State().quitting = false;
}

}
