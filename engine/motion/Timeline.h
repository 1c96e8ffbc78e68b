#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/motion/AnimationClip.h"
#include "engine/sound/SoundSource.h"

namespace engine {

struct TemplateWord;

// Animation: a clip animates the target. Activation: the target is active during the clips and inactive between them.
// Sound: a source plays the clips. Signal: the player raises an event at the start of each clip.
DECLARE_ENUM(TrackKind, int32_t, Animation, Activation, Sound, Signal);

// A section of a track, in seconds. Without an end it lasts as long as its content.
struct TimelineClip {
    std::string name;
    double start = 0;
    double end = -1;
    // What plays, by the kind of the track. On an animation track that sets none, it is the clip that the target's own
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
    // Tracks of a group can be muted together.
    std::string group;
    // The target's path from the TimelinePlayer's object. Empty: that object itself.
    std::string target;
    bool mute = false;
    // They do not overlap. A clip may be moved to another track.
    std::vector<TimelineClip> clips;
    // The source that plays a sound track.
    Ref<SoundSource> source;

    double End() const;
};

// A cutscene: tracks of animation, activation, sound and signals that play together.
class Timeline {
public:
    // From text, in the format described in docs/templates.md.
    static Asset<Timeline> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);

    AtEnd GetAtEnd() const { return _atEnd; }
    const std::vector<TimelineTrack>& Tracks() const { return _tracks; }

private:
    // The address of a clip's content.
    struct Part {
        size_t track;
        size_t clip;
        std::string address;
    };

    // Reads a word from the line of the timeline, of a track or of a clip.
    bool Read(size_t depth, const TemplateWord& word);

    AtEnd _atEnd = AtEnd::Stop;
    std::vector<TimelineTrack> _tracks;
    std::vector<Part> _parts;
};

}
