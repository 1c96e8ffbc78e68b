/*
 * Times how long one target is pursued without progress, and keeps a list of those given up, each
 * with the game time at which it counts again.
 */
#include "client/player/VainPursuits.h"

#include <utility>

#include "engine/base/Clock.h"

namespace vanta {

// In seconds.
constexpr double LeftAlone = 60;
constexpr double Interruption = 5;
// In metres.
constexpr float Approach = 1;

bool VainPursuits::GivesUp(int32_t zid, float distance, double patience) {
    double now = Clock::GameTime();
    bool isNew = std::exchange(_zid, zid) != zid || now - _lastCall > Interruption;
    _lastCall = now;
    // Measured from the nearest point so far: after 10 metres, 9.5 is no progress but 8.9 is.
    if (isNew || distance < _nearest - Approach) {
        _start = now;
        _nearest = distance;
    }
    if (now - _start < patience) return false;
    Add(zid);
    // A later pursuit of the same target thus starts afresh.
    _zid = 0;
    return true;
}

void VainPursuits::Add(int32_t zid) {
    double now = Clock::GameTime();
    for (const auto& [other, until] : _until) {
        if (until <= now) _until.Remove(other);
    }
    _until.Set(zid, now + LeftAlone);
}

void VainPursuits::NoteProgress(int32_t zid) {
    if (zid == _zid) _start = Clock::GameTime();
}

bool VainPursuits::Has(int32_t zid) const {
    const double* until = _until.Find(zid);
    return until && Clock::GameTime() < *until;
}

}
