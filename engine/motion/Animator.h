#pragma once

#include <string_view>

#include "engine/motion/ClipPlayer.h"

namespace engine {

// A simple animation state machine: triggers switch between the clips of its object's ClipPlayer. It idles in the
// default clip, and returns to it when another one stops.
class Animator : public Component {
public:
    using Needs = ClipPlayer;

    // In seconds.
    float transition = 0.15f;

    // Transitions to the clip of this name, from its beginning. Nothing happens if there is no such clip.
    void SetTrigger(std::string_view name);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("transition", &Animator::transition);
    }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<ClipPlayer> _player;
};

}
