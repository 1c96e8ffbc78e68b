#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/Ref.h"

namespace engine {

class ClipPlayer;
class Tween;

// Lets everything that moves by itself go on with each frame.
class Motion : public Module<Motion> {
public:
    Motion();
    ~Motion();

private:
    friend class ClipPlayer;
    friend class Tween;

    void Add(ClipPlayer& player);
    void Add(const Tween& tween);
    void RunTweens();
    void Animate();

    std::vector<Tween> _tweens;
    std::vector<Ref<ClipPlayer>> _players;
    Subscription _timers;
    Subscription _animation;
};

}
