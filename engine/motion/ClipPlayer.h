#pragma once

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

#include "engine/motion/ClipState.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// Plays clips on its object and its descendants.
class ClipPlayer : public Component {
public:
    // Whether the default clip starts automatically whenever the object is shown.
    bool automatic = true;
    // For culling: while this returns false, time advances but no pose is applied. May be null.
    std::function<bool()> isSeen;

    // What Play() plays. It is one of the player's clips as well.
    void SetDefaultClip(Asset<AnimationClip> clip);
    const Asset<AnimationClip>& DefaultClip() const { return _defaultClip; }

    // Clips are identified by their own names; a new one replaces one of the same name.
    void Add(Asset<AnimationClip> clip);
    void Remove(std::string_view name);
    std::vector<Asset<AnimationClip>> Clips() const;
    // Null when there is no such clip.
    std::shared_ptr<ClipState> Find(std::string_view name) const;

    // Plays one clip from its current time, and stops all others of its layer. On a hidden object nothing plays.
    void Play();
    void Play(std::string_view name);
    // The same, while the others fade out over `seconds`.
    void CrossFade(std::string_view name, float seconds);
    // These leave the others as they are. Fading in begins at the weight that the clip has.
    void FadeIn(std::string_view name, float seconds);
    void FadeOut(std::string_view name, float seconds);
    // Stops and rewinds all clips.
    void Stop();
    // Of all clips.
    void SetAtEnd(AtEnd atEnd);

    bool IsPlaying() const;
    bool IsPlaying(std::string_view name) const;

    // Applies the pose of the enabled clips at once.
    void Sample();
    // Applies the pose of a clip at a time without playing it, on a hidden object as well.
    void Sample(std::string_view name, double time);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("automatic", &ClipPlayer::automatic);
        member("clip", &ClipPlayer::DefaultClip, &ClipPlayer::SetDefaultClip);
        member("clips", &ClipPlayer::Clips, &ClipPlayer::AddClips);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override { Stop(); }

private:
    friend class Motion;

    void AddClips(const std::vector<Asset<AnimationClip>>& clips);
    bool CanPlay() const;
    void SampleLayer(int layer, bool isLowest);
    // Advances all playing clips by one frame.
    void Advance();

    Asset<AnimationClip> _defaultClip;
    std::vector<std::shared_ptr<ClipState>> _states;
};

}
