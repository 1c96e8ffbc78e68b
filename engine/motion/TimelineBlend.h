#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/motion/TimelinePlayer.h"

namespace engine {

// Blends a character out of a playing timeline. The timeline's first animation track is taken out of it, and applied on
// top of whatever animates the character from now on, for as long as this lives and the timeline plays.
class TimelineBlend {
public:
    explicit TimelineBlend(Ref<TimelinePlayer> from);
    TimelineBlend(const TimelineBlend&) = delete;

    // The weight of the timeline's pose. The owner lowers it to 0.
    float weight = 1;

    // False from the start when there was nothing to take over.
    bool IsValid() const;

private:
    Ref<TimelinePlayer> _from;
    std::shared_ptr<RunningTrack> _track;
    Subscription _animation;
};

}
