#pragma once

#include "client/Namespace.h"
#include "engine/object/Component.h"

namespace vanta {

// Lets the animation clips of its object play rows of the sound table.
class AnimationSoundEvent : public Component {
public:
    void PlayAnimationEventUISound(int soundId);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("PlayAnimationEventUISound", &AnimationSoundEvent::PlayAnimationEventUISound);
    }
};

}
