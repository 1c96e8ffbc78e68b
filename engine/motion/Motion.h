#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/Ref.h"

namespace engine {

class ClipPlayer;

// Lets everything that moves by itself go on with each frame.
class Motion : public Module<Motion> {
public:
    Motion();

private:
    friend class ClipPlayer;

    void Add(ClipPlayer& player);
    void Animate();

    std::vector<Ref<ClipPlayer>> _players;
    Subscription _animation;
};

}
