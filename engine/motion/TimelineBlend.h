#pragma once

#include <memory>

#include "engine/base/Event.h"
#include "engine/motion/TimelinePlayer.h"

namespace engine {

// Eases a body out of a timeline that plays. The timeline's first animation track leaves it, and is shown over whatever
// moves the body from now on, for as long as this lives and the timeline plays.
class TimelineBlend {
public:
    explicit TimelineBlend(Ref<TimelinePlayer> from);
    TimelineBlend(const TimelineBlend&) = delete;

    // How much is left of the timeline's pose. Whoever made this lowers it to 0.
    float weight = 1;

    // False from the start when there was nothing to take over.
    bool IsValid() const;

private:
    Ref<TimelinePlayer> _from;
    std::shared_ptr<RunningTrack> _track;
    Subscription _animation;
};

}
