#pragma once

#include <functional>

namespace engine {

// The lifetime of the world of objects: it begins empty, with the clocks at zero. At the end all live components are
// notified that the program quits, then the scenes are torn down, and the survivors (persistent objects) after them.
class ObjectRun {
public:
    ObjectRun();
    ~ObjectRun();
    ObjectRun(const ObjectRun&) = delete;
    ObjectRun& operator=(const ObjectRun&) = delete;
};

// A headless, deterministic run: the caller steps the frames and every clock, real time and the device's date included.
// The random generator is reseeded, and before each frame it waits for workers and pending results, so that the same
// steps give the same results on any machine.
class SteppedRun : public ObjectRun {
public:
    static constexpr double Frame = 1.0 / 30;

    SteppedRun();

    void Step(double seconds = Frame);
    // As many frames as fit into the time, one at least.
    void Run(double seconds);
    // False if the condition is still false after `seconds`.
    bool RunUntil(const std::function<bool()>& condition, double seconds = 60);

    // How long, in seconds of the wall clock, a frame waits for pending results; then time goes on without it.
    double patience = 10;
    // Runs after each frame. What it throws reaches whoever steps the run.
    std::function<void()> afterStep;
};

}
