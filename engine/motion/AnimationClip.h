#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/content/Asset.h"

namespace engine {

class Template;

// What becomes of something that has played to its end. Default: what it says itself.
DECLARE_ENUM(AtEnd, int32_t, Default, Stop, Loop, Hold);

// How a track goes from one key to the next. Smooth slows down at the ends and where the direction changes, and never
// goes beyond a key.
DECLARE_ENUM(Interpolation, int32_t, Linear, Stepped, Smooth);

// How one value of one object changes over time.
struct ClipTrack {
    enum class Kind { Position, Rotation, Scale, Named };

    // The names that lead to the object from the player's own, child by child: "Hips/Spine". Empty: the player's own.
    std::string target;
    Kind kind = Kind::Named;
    // Of a named value: a field of one of the object's components, "color", or "Image.color" where several have it;
    // else position, rotation, scale or active of the object itself.
    std::string name;
    Interpolation interpolation = Interpolation::Linear;
    // In seconds, ascending, with one value for each. A value uses as many of the four numbers as it has. Rotations are
    // quaternions, except that the named one is pitch, yaw and roll in degrees, so that it can turn more than once.
    std::vector<float> times;
    std::vector<Vector4> values;
};

// Calls an operation of the target's components when playing passes its time.
struct ClipEvent {
    float time = 0;
    std::string target;
    std::string operation;
    int argument = 0;
};

// A movement that can be played on any object which has the children that it names: a body, a window, a stage.
class AnimationClip {
public:
    // Throws a DataError when a track's times and values make no sense.
    AnimationClip(std::string_view name, float length, AtEnd atEnd, const std::vector<ClipTrack>& tracks,
                  const std::vector<ClipEvent>& events = {});

    // From text, as docs/templates.md tells how to write it. The clip has the name of its file.
    static Asset<AnimationClip> Decode(std::string text, const std::string& address);
    // One that stands for a clip of a model becomes that.
    void Link(AssetLinks& links);

    const std::string& Name() const { return _name; }
    // In seconds.
    float Length() const { return _length; }
    AtEnd GetAtEnd() const { return _atEnd; }
    // Which moment of the clip is seen after so many seconds of playing.
    double MomentAfter(double played, AtEnd atEnd = AtEnd::Default) const;

private:
    friend class BoundClip;

    struct Track {
        ClipTrack::Kind kind;
        Interpolation interpolation;
        uint32_t target;
        uint32_t times;
        uint32_t firstValue;
    };
    struct Event {
        float time;
        uint32_t target;
        std::string operation;
        int argument;
    };

    void Add(const ClipTrack& track);

    std::string _name;
    float _length;
    AtEnd _atEnd;
    std::vector<std::string> _targets;
    // The tracks of a body share theirs, so that the place in time is found once for all.
    std::vector<std::vector<float>> _times;
    std::vector<Vector4> _values;
    // The named ones stand last, in the order of _names.
    std::vector<Track> _tracks;
    std::vector<std::string> _names;
    std::vector<Event> _events;
    // The address of the model that has the clip, and its name there.
    std::string _model;
    std::string _nameInModel;
    // Kept, so that the model's other clips come without decoding it again.
    Asset<Template> _source;
};

}
