/*
 * Tracks the time and weight of one clip and binds it to its targets when a pose is first needed.
 * In a frame GoOn comes first and remembers the old time, Apply shows the new one, and Finish
 * fires the events between the two.
 */
#include "engine/motion/ClipState.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/motion/BoundClip.h"

namespace engine {

void ClipState::LimitTo(Ref<SceneObject> part) {
    if (std::exchange(_part, part) != part) _bound = nullptr;
}

void ClipState::Start() {
    if (enabled) return;
    enabled = true;
    _starting = true;
    // Children may have come and gone since the last time.
    _bound = nullptr;
}

void ClipState::FadeTo(float to, float seconds) {
    if (seconds <= 0) weight = to;
    _fade = seconds > 0 ? (to - weight) / seconds : 0;
}

void ClipState::Stop() {
    enabled = false;
    time = 0;
    _fade = 0;
}

void ClipState::GoOn(float seconds) {
    _timeBefore = time;
    if (!std::exchange(_starting, false)) time += seconds * speed;
    weight += _fade * seconds;
    if (_fade < 0 && weight <= 0) Stop();
    // Takes back what the last step added beyond 1, and ends the fade.
    if (_fade > 0 && weight >= 1) FadeTo(1, 0);
}

void ClipState::Apply(SceneObject& object, float share) {
    if (!_bound) _bound = std::make_shared<BoundClip>(clip, object, _part);
    // What moves may call back and start the clip anew.
    std::shared_ptr<BoundClip> bound = _bound;
    bound->Apply(clip->MomentAfter(time, atEnd), share);
}

void ClipState::Finish() {
    bool ended = HasEnded();
    if (std::shared_ptr<BoundClip> bound = _bound) {
        constexpr double Infinity = std::numeric_limits<double>::infinity();
        // An event exactly at the end counts only once the time is past it, so an ended clip
        // reports infinity in its direction.
        bound->CallEvents(_timeBefore, ended ? std::copysign(Infinity, speed) : time, Loops());
    }
    // One of them may have started it anew.
    if (ended && HasEnded()) Stop();
}

bool ClipState::HasEnded() const {
    if (WhatAtEnd() == AtEnd::Loop || WhatAtEnd() == AtEnd::Hold) return false;
    // Played backwards, a clip that does not loop or hold needs a time above 0 to begin with, or
    // it ends in its first frame.
    return speed > 0 ? time >= clip->Length() : speed < 0 && time <= 0;
}

}
