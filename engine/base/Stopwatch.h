#pragma once

#include "engine/base/Clock.h"

namespace engine {

// Runs from its creation on, by real time.
class Stopwatch {
public:
    double Seconds() const { return Clock::RealTime() - _start; }
    void Restart() { _start = Clock::RealTime(); }

private:
    double _start = Clock::RealTime();
};

}
