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

// What happens when playback reaches the end. Default: the asset's own setting.
DECLARE_ENUM(AtEnd, int32_t, Default, Stop, Loop, Hold);

// How a track interpolates between keyframes. Smooth eases at the ends and where the direction changes, and never
// overshoots a key.
DECLARE_ENUM(Interpolation, int32_t, Linear, Stepped, Smooth);

// How one value of one object changes over time.
struct ClipTrack {
    enum class Kind { Position, Rotation, Scale, Named };

    // The object's path from the ClipPlayer's object: "Hips/Spine". Empty: that object itself.
    std::string target;
    Kind kind = Kind::Named;
    // For a named track: a field of one of the object's components, "color", or "Image.color" where several have it;
    // else position, rotation, scale or active of the object itself.
    std::string name;
    Interpolation interpolation = Interpolation::Linear;
    // In seconds, ascending, with one value for each. A value uses as many of the four numbers as it has. Rotations are
    // quaternions, except that the named one is pitch, yaw and roll in degrees, so that it can turn more than once.
    std::vector<float> times;
    std::vector<Vector4> values;
};

// Calls an operation of the target's components when playback passes its time.
struct ClipEvent {
    float time = 0;
    std::string target;
    std::string operation;
    int argument = 0;
};

// An animation that can be played on any object which has the children that it names: a character, a window, a stage.
class AnimationClip {
public:
    // Throws a DataError when a track's times and values are invalid.
    AnimationClip(std::string_view name, float length, AtEnd atEnd, const std::vector<ClipTrack>& tracks,
                  const std::vector<ClipEvent>& events = {});

    // From text, in the format described in docs/templates.md. The clip has the name of its file.
    static Asset<AnimationClip> Decode(std::string text, const std::string& address);
    // A clip that refers to a model's clip takes over that clip's data.
    void Link(AssetLinks& links);

    const std::string& Name() const { return _name; }
    // In seconds.
    float Length() const { return _length; }
    AtEnd GetAtEnd() const { return _atEnd; }
    // The time within the clip after `played` seconds of playback.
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
    // The tracks of a skeleton share their key times, so that the keyframe is searched once for all.
    std::vector<std::vector<float>> _times;
    std::vector<Vector4> _values;
    // The named ones come last, in the order of _names.
    std::vector<Track> _tracks;
    std::vector<std::string> _names;
    std::vector<Event> _events;
    // The address of the model that has the clip, and its name there.
    std::string _model;
    std::string _nameInModel;
    // Kept, so that the model's other clips load without decoding it again.
    Asset<Template> _source;
};

}
