#pragma once

#include <string_view>

#include "engine/motion/ClipPlayer.h"

namespace engine {

// Goes from clip to clip of its object's player when it is told what has happened. It rests in the default clip, and
// comes back to it when another one stops.
class Animator : public Component {
public:
    using Needs = ClipPlayer;

    // In seconds.
    float transition = 0.15f;

    // Goes over to the clip of this name, from its beginning. Nothing happens when there is none.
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
