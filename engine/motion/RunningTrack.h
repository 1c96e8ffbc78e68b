#pragma once

#include <memory>

#include "engine/motion/Timeline.h"

namespace engine {

// A playing timeline track, bound to its target.
class RunningTrack {
public:
    // `object` is the player's own; what begins after `lastTime` has not been shown yet. Null when the track's target
    // is missing.
    static std::shared_ptr<RunningTrack> Start(const std::shared_ptr<TimelineTrack>& track, SceneObject& object,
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
