/*
 * Checks the tracks and events of a clip and packs them into flat lists for playback. The
 * constructor sends each track through Add, which appends its values and refers to its target and
 * key times by index, so that equal ones are stored once. Invalid data throws, so no half-built
 * clip remains.
 */
#include "engine/motion/AnimationClip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/DataError.h"

namespace engine {
namespace {

void Check(const ClipTrack& track) {
    auto fail = [&](const char* problem) {
        throw DataError("a track of " + track.target + "." + track.name + " " + problem);
    };
    if (track.times.empty() || track.times.size() != track.values.size()) fail("has not one value for each time");
    for (size_t i = 0; i < track.times.size(); ++i) {
        if (!std::isfinite(track.times[i]) || !IsFinite(track.values[i])) fail("has a key without number");
        // Equal times fail as well, so no two keys are zero seconds apart.
        if (i > 0 && track.times[i] <= track.times[i - 1]) fail("goes back in time");
    }
}

template <class T>
uint32_t IndexOf(std::vector<T>& list, const T& entry) {
    auto found = std::find(list.begin(), list.end(), entry);
    if (found == list.end()) found = list.insert(found, entry);
    return static_cast<uint32_t>(found - list.begin());
}

}

AnimationClip::AnimationClip(std::string_view name, float length, AtEnd atEnd, const std::vector<ClipTrack>& tracks,
                             const std::vector<ClipEvent>& events)
    : _name(name), _length(length), _atEnd(atEnd) {
    // Written as a negation so that NaN fails too; a length of 0 is allowed.
    if (!(length >= 0) || !std::isfinite(length)) throw DataError("the clip " + _name + " has no length");
    for (const ClipTrack& track : tracks) {
        // The named tracks wait for the second pass, which keeps them last and in step with
        // _names.
        if (track.kind != ClipTrack::Kind::Named) Add(track);
    }
    for (const ClipTrack& track : tracks) {
        if (track.kind != ClipTrack::Kind::Named) continue;
        Add(track);
        _names.push_back(track.name);
    }
    for (const ClipEvent& event : events) {
        if (!std::isfinite(event.time)) throw DataError("an event of the clip " + _name + " has no time");
        _events.push_back({event.time, IndexOf(_targets, event.target), event.operation, event.argument});
    }
    // Events at the same time keep the order in which they were given.
    std::stable_sort(_events.begin(), _events.end(), [](const Event& a, const Event& b) { return a.time < b.time; });
}

double AnimationClip::MomentAfter(double played, AtEnd atEnd) const {
    if (atEnd == AtEnd::Default) atEnd = _atEnd;
    // A clip of length 0 cannot loop, since fmod by 0 gives no number.
    if (atEnd != AtEnd::Loop || _length <= 0) return std::clamp<double>(played, 0, _length);
    double moment = std::fmod(played, _length);
    // In a loop of 2 seconds, 5 becomes 1, and -0.5 becomes 1.5; exactly 2 is 0 again.
    return moment < 0 ? moment + _length : moment;
}

void AnimationClip::Add(const ClipTrack& track) {
    Check(track);
    // Most bones keep their length: their place is one value, not one a frame.
    bool isConstant = std::all_of(track.values.begin(), track.values.end(),
                                  [&](const Vector4& value) { return value == track.values.front(); });
    auto first = static_cast<uint32_t>(_values.size());
    // A constant track keeps its first value only, with a single key at time 0 to match.
    _values.insert(_values.end(), track.values.begin(), isConstant ? track.values.begin() + 1 : track.values.end());
    _tracks.push_back({track.kind, track.interpolation, IndexOf(_targets, track.target),
                       IndexOf(_times, isConstant ? std::vector<float>{0} : track.times), first});
}

}
