#pragma once

#include <memory>

#include "engine/motion/Timeline.h"

namespace engine {

// A track of a timeline as it plays, together with what it moves.
class RunningTrack {
public:
    // `object` is the player's own; what begins after `lastTime` has not been shown yet. None when the track's target
    // is missing.
    static std::shared_ptr<RunningTrack> Start(const std::shared_ptr<TimelineTrack>& track, SceneObject& object,
                                               double lastTime);
    explicit RunningTrack(TrackKind kind) : kind(kind) {}
    virtual ~RunningTrack() = default;

    const TrackKind kind;

    // Brings everything to where it is at a time. With a share below 1 a body goes only so far towards its pose.
    virtual void Show(double time, float share = 1) = 0;
    // The timeline stops.
    virtual void End() {}
};

}
