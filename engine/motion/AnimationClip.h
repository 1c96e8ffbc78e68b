#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Maths.h"
#include "engine/content/Asset.h"

namespace engine {

// What becomes of something that has played to its end. Default: what the clip itself says.
DECLARE_ENUM(AtEnd, int32_t, Default, Stop, Loop, Hold);

// How a track goes from one key to the next. Smooth never leaves the range between two keys.
DECLARE_ENUM(Interpolation, int32_t, Linear, Stepped, Smooth);

// How one value of one object changes over time.
struct ClipTrack {
    enum class Kind { Position, Rotation, Scale, Named };

    // The object: the names that lead to it from the player's object, child by child, "Hips/Spine". Empty stands for
    // the player's object itself.
    std::string target;
    Kind kind = Kind::Named;
    // Of a named value: a field of one of the object's components ("color", or "Image.color" where two have it), else
    // position, rotation, scale or active of the object itself.
    std::string name;
    Interpolation interpolation = Interpolation::Linear;
    // In seconds, ascending, with one value for each. Vectors use as many of the four numbers as they have. Rotations
    // are quaternions, the named one pitch, yaw and roll in degrees.
    std::vector<float> times;
    std::vector<Vector4> values;
};

// Calls a named operation of the target's components when the playing passes its time.
struct ClipEvent {
    float time = 0;
    std::string target;
    std::string operation;
    int argument = 0;
};

// A movement that can be played on any object which has the children that it names: a body, a window, a stage.
class AnimationClip {
public:
    // Throws a DataError when a track's times and values do not fit together.
    AnimationClip(std::string_view name, float length, AtEnd atEnd, const std::vector<ClipTrack>& tracks,
                  std::vector<ClipEvent> events = {});

    // From text, as docs/templates.md tells how to write it.
    static Asset<AnimationClip> Decode(std::string text, const std::string& address);

    const std::string& Name() const { return _name; }
    // In seconds.
    float Length() const { return _length; }
    AtEnd GetAtEnd() const { return _atEnd; }

private:
    std::string _name;
    float _length;
    AtEnd _atEnd;
};

}
