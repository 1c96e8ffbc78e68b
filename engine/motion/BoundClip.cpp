/*
 * Turns keyframes into changes of scene objects, and calls the operations that a clip has placed
 * along its time. The constructor resolves paths and names once into lists that run parallel to
 * those of the clip. Apply first finds the place in each list of key times, which several tracks
 * can share, then works out each track's value and blends it into the object. CallEvents is
 * independent of the pose and only compares two playback times.
 */
#include "engine/motion/BoundClip.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Log.h"

namespace engine {
namespace {

using Kind = ClipTrack::Kind;

Vector3 ToVector(Vector4 v) {
    return {v.x, v.y, v.z};
}
Quaternion ToRotation(Vector4 v) {
    return {v.x, v.y, v.z, v.w};
}

// With a share below 1 the current value is the other side of the blend, so the result depends on
// what was applied before. From 1 on it is not read at all.
void Move(SceneObject& object, Vector3 to, float share) {
    object.SetLocalPosition(share < 1 ? Lerp(object.LocalPosition(), to, share) : to);
}
void Turn(SceneObject& object, Quaternion to, float share) {
    object.SetLocalRotation(share < 1 ? Slerp(object.LocalRotation(), to, share) : to);
}
void Stretch(SceneObject& object, Vector3 to, float share) {
    object.SetLocalScale(share < 1 ? Lerp(object.LocalScale(), to, share) : to);
}

// The slope of a smooth line at a key, from those of the straight ways before and behind it.
float Slope(float before, float behind) {
    // The harmonic mean: slopes of 1 and 3 give 2 * 3 / 4 = 1.5. Where the line turns around or is
    // flat on one side the slope is 0, so the curve does not swing beyond its keys and nothing is
    // divided by 0.
    return before * behind > 0 ? 2 * before * behind / (before + behind) : 0;
}

}

BoundClip::BoundClip(Asset<AnimationClip> clip, SceneObject& object, Ref<SceneObject> part)
    : _clip(std::move(clip)), _places(_clip->_times.size()) {
    for (const std::string& path : _clip->_targets) {
        Ref<SceneObject> target = FindTarget(object, path);
        _targets.push_back(target && (!part || target->IsWithin(*part)) ? target : nullptr);
    }
    // Named tracks come last in the clip, in the order of their names: with 5 tracks and 2 names,
    // track 3 has the first name. Apply relies on the same order.
    size_t firstNamed = _clip->_tracks.size() - _clip->_names.size();
    for (size_t i = 0; i < _clip->_names.size(); ++i) {
        const Ref<SceneObject>& target = _targets[_clip->_tracks[firstNamed + i].target];
        _named.push_back(target ? FindNamed(*target, _clip->_names[i]) : NamedValue());
    }
}

Ref<SceneObject> BoundClip::FindTarget(SceneObject& object, std::string_view path) {
    Ref<SceneObject> found = &object;
    // Without a list of the names, since characters change their clips all the time.
    while (found && !path.empty()) {
        size_t end = std::min(path.find('/'), path.size());
        // An empty step, as in "/Arm" or "Arm//Hand", stays at the same object. A missing child
        // ends the loop with null.
        if (end > 0) found = found->Child(path.substr(0, end));
        path.remove_prefix(std::min(end + 1, path.size()));
    }
    return found;
}

// "Light.color" looks only at components of the kind "Light", a plain "color" at all of them, and
// the first with a numeric field of that name wins. Fields come before the object's own values, so
// a component's "position" hides that of the object.
BoundClip::NamedValue BoundClip::FindNamed(SceneObject& object, std::string_view name) {
    using What = NamedValue::What;
    size_t dot = name.find('.');
    std::string_view kind = dot == std::string_view::npos ? std::string_view() : name.substr(0, dot);
    std::string_view field = dot == std::string_view::npos ? name : name.substr(dot + 1);
    for (const Ref<Component>& component : object.Components()) {
        if (!kind.empty() && component->Kind().Name() != kind) continue;
        const Field* found = component->Kind().FindField(field);
        if (found && found->NumberCount() > 0) return {What::Field, component, found};
    }
    if (name == "position") return {What::Position};
    if (name == "rotation") return {What::Rotation};
    if (name == "scale") return {What::Scale};
    if (name == "active") return {What::Active};
    return {};
}

void BoundClip::Apply(double time, float share) {
    // ValueOf reads these places, so they must be up to date before the first track.
    FindPlaces(static_cast<float>(time));
    size_t firstNamed = _clip->_tracks.size() - _named.size();
    for (size_t i = 0; i < _clip->_tracks.size(); ++i) {
        const AnimationClip::Track& track = _clip->_tracks[i];
        SceneObject* target = _targets[track.target].Get();
        if (!target) continue;
        Vector4 value = ValueOf(track);
        switch (track.kind) {
            case Kind::Position:
                Move(*target, ToVector(value), share);
                break;
            case Kind::Rotation:
                Turn(*target, ToRotation(value), share);
                break;
            case Kind::Scale:
                Stretch(*target, ToVector(value), share);
                break;
            case Kind::Named:
                _named[i - firstNamed].Set(*target, value, share);
                break;
        }
    }
}

void BoundClip::NamedValue::Set(SceneObject& target, Vector4 to, float share) const {
    switch (what) {
        case What::Nothing:
            break;
        case What::Field:
            if (Component* moved = component.Get()) {
                field->SetNumbers(*moved, share < 1 ? Lerp(field->Numbers(*moved), to, share) : to);
            }
            break;
        case What::Position:
            Move(target, ToVector(to), share);
            break;
        case What::Rotation:
            // Named rotations are Euler angles in x, y and z, unlike the quaternions of rotation
            // tracks.
            Turn(target, Quaternion::Euler(ToVector(to)), share);
            break;
        case What::Scale:
            Stretch(target, ToVector(to), share);
            break;
        case What::Active:
            // There is no half way here, so the share is ignored.
            target.SetActive(to.x >= 0.5f);
            break;
    }
}

void BoundClip::FindPlaces(float time) {
    for (size_t i = 0; i < _places.size(); ++i) {
        const std::vector<float>& times = _clip->_times[i];
        // The first key later than the time. For keys at 0, 1 and 3 and a time of 2 that is 3,
        // which gives key 1 and a share of (2 - 1) / (3 - 1) = 0.5. As it is strictly later than
        // the key before it, the division is never by 0, even with two keys at the same time.
        auto next = std::upper_bound(times.begin(), times.end(), time);
        if (next == times.begin()) {
            _places[i] = {};
        } else if (next == times.end()) {
            _places[i] = {static_cast<uint32_t>(times.size() - 1), 0};
        } else {
            float before = *(next - 1);
            _places[i] = {static_cast<uint32_t>(next - times.begin() - 1), (time - before) / (*next - before)};
        }
    }
}

Vector4 BoundClip::ValueOf(const AnimationClip::Track& track) const {
    Place place = _places[track.times];
    const Vector4* key = &_clip->_values[track.firstValue + place.key];
    // At the last key the share is 0, so this also keeps the code below from reading a key beyond
    // the track's values.
    if (place.share == 0 || track.interpolation == Interpolation::Stepped) return *key;
    if (track.kind == Kind::Rotation) {
        Quaternion turn = Slerp(ToRotation(key[0]), ToRotation(key[1]), place.share);
        return {turn.x, turn.y, turn.z, turn.w};
    }
    return track.interpolation == Interpolation::Smooth ? SmoothValueOf(track) : Lerp(key[0], key[1], place.share);
}

Vector4 BoundClip::SmoothValueOf(const AnimationClip::Track& track) const {
    Place place = _places[track.times];
    const std::vector<float>& times = _clip->_times[track.times];
    const Vector4* values = &_clip->_values[track.firstValue];
    auto slopeBehind = [&](size_t key, float Vector4::* part) {
        return (values[key + 1].*part - values[key].*part) / (times[key + 1] - times[key]);
    };
    auto slopeAt = [&](size_t key, float Vector4::* part) {
        // Beyond the ends nothing moves.
        bool isInner = key > 0 && key + 1 < times.size();
        return isInner ? Slope(slopeBehind(key - 1, part), slopeBehind(key, part)) : 0;
    };
    float length = times[place.key + 1] - times[place.key];
    float s = place.share;
    auto valueOf = [&](float Vector4::* part) {
        float from = values[place.key].*part;
        float to = values[place.key + 1].*part;
        float rest = 1 - s;
        // A cubic Hermite curve; `length` turns slopes per second into slopes per segment. With
        // keys at 0, 1 and 2 and values 0, 1 and 4, the slope at the middle key is 1.5 and at the
        // last one 0, so at 1.5 the value is 1 + 1.5 + 0.1875 = 2.6875.
        return from + (to - from) * s * s * (3 - 2 * s) +
               length * s * rest * (slopeAt(place.key, part) * rest - slopeAt(place.key + 1, part) * s);
    };
    return {valueOf(&Vector4::x), valueOf(&Vector4::y), valueOf(&Vector4::z), valueOf(&Vector4::w)};
}

void BoundClip::CallEvents(double from, double to, bool loops) {
    const std::vector<AnimationClip::Event>& events = _clip->_events;
    double length = _clip->Length();
    // On the way into the next round the last ones come before the first ones.
    double start = loops ? _clip->MomentAfter(from, AtEnd::Loop) : 0;
    // Needs events sorted by time. With events at 0.1 and 1.9 in a clip of 2 seconds, a frame from
    // 1.8 to 2.3 begins with the second one and then wraps to the first.
    size_t first = std::count_if(events.begin(), events.end(), [&](const auto& event) { return event.time < start; });
    for (size_t i = 0; i < events.size(); ++i) {
        const AnimationClip::Event& event = events[(first + i) % events.size()];
        // How often its time has come up to a moment of playing.
        auto count = [&](double time) {
            if (!loops || length <= 0) return time > event.time ? 1.0 : 0.0;
            // For an event at 0.5 in a clip of 2 seconds this is 0 up to 0.5, 1 up to 2.5 and then
            // 2. A moment equal to the event's time does not count yet, so the event fires in the
            // frame that goes past it.
            return std::max(0.0, std::ceil((time - event.time) / length));
        };
        // Only a difference matters, so an event fires once even if a long frame spans several
        // rounds.
        if (count(from) == count(to)) continue;
        SceneObject* target = _targets[event.target].Get();
        if (!target) continue;
        try {
            target->Call(event.operation, event.argument);
        } catch (...) {
            Log::CurrentException(event.operation + ", called by the clip " + _clip->Name());
        }
    }
}

}
