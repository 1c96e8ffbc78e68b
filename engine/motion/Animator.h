#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/motion/ClipPlayer.h"

namespace engine {

// A simple animation state machine: triggers switch between the clips of its object's ClipPlayer. It idles in the
// default clip, or in another one while it moves, and returns there when a triggered one stops.
class Animator : public Component {
public:
    using Needs = ClipPlayer;

    // In seconds.
    float transition = 0.15f;
    // The clip in which it idles while the float `movingBy` is above 0, at the speed of the float `speedBy`.
    std::string moving;
    std::string movingBy;
    std::string speedBy;

    // Transitions to the clip of this name, from its beginning. Nothing happens if there is no such clip.
    void SetTrigger(std::string_view name);
    // The same without a transition.
    void Play(std::string_view name);
    void SetFloat(std::string_view name, float value);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("transition", &Animator::transition);
        member("moving", &Animator::moving);
        member("movingBy", &Animator::movingBy);
        member("speedBy", &Animator::speedBy);
    }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    void Start(std::string_view name, float seconds);
    float Float(const std::string& name, float fallback) const;

    Ref<ClipPlayer> _player;
    std::map<std::string, float, std::less<>> _floats;
    // As it was in the last frame.
    bool _moves = false;
};

}
