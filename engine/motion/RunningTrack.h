#pragma once

#include <memory>

#include "engine/motion/Timeline.h"

namespace engine {

class TimelinePlayer;

// A playing timeline track, bound to its target.
class RunningTrack {
public:
    // What begins after `lastTime` has not been shown yet. Null when the track's target is missing.
    static std::shared_ptr<RunningTrack> Start(const std::shared_ptr<TimelineTrack>& track, TimelinePlayer& player,
                                               double lastTime);
    explicit RunningTrack(TrackKind kind) : kind(kind) {}
    virtual ~RunningTrack() = default;

    const TrackKind kind;

    // Evaluates the track at a time. With `share` below 1 an animated pose is only blended in that far.
    virtual void Show(double time, float share = 1) = 0;
    // The timeline stops.
    virtual void End() {}
};

}
