#pragma once

#include "engine/base/Clock.h"

namespace engine {

// Measures real time since its construction.
class Stopwatch {
public:
    double Seconds() const { return Clock::RealTime() - _start; }
    void Restart() { _start = Clock::RealTime(); }

private:
    double _start = Clock::RealTime();
};

}
