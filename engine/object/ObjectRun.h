#pragma once

#include <functional>

namespace engine {

// One run of the world of objects: begins with an empty one and clocks at zero. At the end all live components hear
// that the program quits, then the scenes are torn down, and the survivors after them.
class ObjectRun {
public:
    ObjectRun();
    ~ObjectRun();
    ObjectRun(const ObjectRun&) = delete;
    ObjectRun& operator=(const ObjectRun&) = delete;
};

// A run without a window: the caller steps the frames and every clock, real time and the device's date included. Random
// numbers begin anew, and before each frame it waits for workers and answers that are due, so that the same steps give
// the same results on any machine.
class SteppedRun : public ObjectRun {
public:
    static constexpr double Frame = 1.0 / 30;

    SteppedRun();

    void Step(double seconds = Frame);
    // As many frames as fit into the time, one at least.
    void Run(double seconds);
    // False when it has not come true after so many seconds.
    bool RunUntil(const std::function<bool()>& condition, double seconds = 60);

    // How long, in seconds of the wall clock, a frame waits for what is due; then time goes on without it.
    double patience = 10;
};

}
