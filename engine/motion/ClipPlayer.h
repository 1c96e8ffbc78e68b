#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/AnimationClip.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// A clip as one player plays it. Whatever is set here counts from the next frame on.
struct ClipState {
    Asset<AnimationClip> clip;
    AtEnd atEnd = AtEnd::Default;
    bool enabled = false;
    // In seconds of the clip.
    float time = 0;
    // Negative plays backwards, 0 holds the pose.
    float speed = 1;
    // How much it counts beside the other enabled clips.
    float weight = 1;
};

// Plays clips on its object and the children below it.
class ClipPlayer : public Component {
public:
    // Whether the default clip starts by itself whenever the object is shown.
    bool automatic = true;

    // What Play() plays. It is among the player's clips as well.
    void SetDefaultClip(Asset<AnimationClip> clip);
    const Asset<AnimationClip>& DefaultClip() const { return _defaultClip; }

    // Clips are known by their own names; a new one takes the place of another one of its name.
    void Add(Asset<AnimationClip> clip);
    void Remove(std::string_view name);
    // None when there is no such clip.
    std::shared_ptr<ClipState> Find(std::string_view name) const;
    const std::vector<std::shared_ptr<ClipState>>& States() const { return _states; }

    // Plays one clip from the time that it has and stops all others. One that plays already goes on.
    void Play();
    void Play(std::string_view name);
    // The same, while the others fade out over so many seconds.
    void CrossFade(std::string_view name, float seconds);
    // Stops and rewinds.
    void Stop();
    void Stop(std::string_view name);
    // For all clips.
    void SetAtEnd(AtEnd atEnd);

    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;

    // Takes the pose of the enabled clips at once.
    void Sample();
    // Takes the pose that a clip has at a time, without playing it. This also works while the object is hidden.
    void Sample(std::string_view name, float time);

private:
    Asset<AnimationClip> _defaultClip;
    std::vector<std::shared_ptr<ClipState>> _states;
};

}
