/*
 * Takes the first running animation track from a player and shows it at that player's time in the
 * animation phase. The callback is subscribed before the track is set, so it asks IsValid each
 * time.
 */
#include "engine/motion/TimelineBlend.h"

#include <algorithm>

#include "engine/motion/RunningTrack.h"
#include "engine/object/FrameLoop.h"

namespace engine {

TimelineBlend::TimelineBlend(Ref<TimelinePlayer> from)
    : _from(from), _animation(FrameLoop::At(Phase::Animation).Subscribe([this] {
          if (IsValid()) _track->Show(_from->time, weight);
      })) {
    if (!_from) return;
    auto& running = _from->_running;
    auto first = std::find_if(running.begin(), running.end(),
                              [](const auto& track) { return track->kind == TrackKind::Animation; });
    if (first == running.end()) return;
    _track = std::move(*first);
    // Once it is off the list, the player's own Show and Stop no longer reach it.
    running.erase(first);
}

bool TimelineBlend::IsValid() const {
    return _track && _from && _from->IsPlaying();
}

}
