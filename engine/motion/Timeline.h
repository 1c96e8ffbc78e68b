#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/motion/AnimationClip.h"
#include "engine/sound/SoundSource.h"

namespace engine {

struct TemplateWord;

// Animation: a clip moves the target. Activation: the target is on during the clips and off between them. Sound: a
// source plays the clips.
DECLARE_ENUM(TrackKind, int32_t, Animation, Activation, Sound);

// A stretch of a track, in seconds. Without an end it takes as long as its content.
struct TimelineClip {
    std::string name;
    double start = 0;
    double end = -1;
    // What plays, by the kind of the track. On an animation track that gives none, it is the clip that the target's own
    // ClipPlayer knows by the name above.
    Asset<AnimationClip> animation;
    Asset<SoundClip> sound;

    void TakeLength(double length) {
        if (end < start) end = start + length;
    }
};

struct TimelineTrack {
    std::string name;
    TrackKind kind = TrackKind::Animation;
    // The names that lead to it from the player's object, child by child. Empty: the player's own.
    std::string target;
    bool mute = false;
    // They do not overlap. A clip may be moved to another track.
    std::vector<TimelineClip> clips;
    // What a sound track is heard from.
    Ref<SoundSource> source;

    double End() const;
};

// A directed scene, in which several things move, come and go, and sound together.
class Timeline {
public:
    // From text, as docs/templates.md tells how to write it.
    static Asset<Timeline> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);

    AtEnd GetAtEnd() const { return _atEnd; }
    const std::vector<TimelineTrack>& Tracks() const { return _tracks; }

private:
    // Where the content of a clip is found.
    struct Part {
        size_t track;
        size_t clip;
        std::string address;
    };

    // A word of the whole's line, a track's or a clip's.
    bool Read(size_t depth, const TemplateWord& word);

    AtEnd _atEnd = AtEnd::Stop;
    std::vector<TimelineTrack> _tracks;
    std::vector<Part> _parts;
};

}
