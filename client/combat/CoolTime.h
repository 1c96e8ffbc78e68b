#pragma once

#include "client/Namespace.h"
#include "engine/base/Clock.h"

namespace vanta {

// How long something rests after its use, in seconds of real time.
class CoolTime {
public:
    // With this length, and from now on.
    void InitCoolTime(float seconds) {
        CoolTimeModified(seconds);
        SetCoolTime();
    }
    void SetCoolTime() { ReComputeCoolTime(_originalTime); }
    // This time it ends so many seconds from now.
    void ReComputeCoolTime(float seconds) { _end = Clock::RealTime() + seconds; }
    void SetCoolTimeZero() { ReComputeCoolTime(0); }
    // From the next use on.
    void CoolTimeModified(float seconds) { _originalTime = seconds; }

    // Its last instant still counts.
    bool IsCoolTime() const { return _end >= Clock::RealTime(); }
    // What is left; below 0 once it is over.
    float GetCoolTime() const { return static_cast<float>(_end - Clock::RealTime()); }
    float CoolTimeSec() const { return _originalTime; }

private:
    float _originalTime = 0;
    double _end = 0;
};

}
