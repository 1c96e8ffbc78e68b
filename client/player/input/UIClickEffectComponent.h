#pragma once

#include "client/Namespace.h"
#include "engine/object/Component.h"

namespace vanta {

// One of the effects that BrisaInputModule shows. Its object plays by itself when it is activated.
class UIClickEffectComponent : public Component {
public:
    // For `duration` seconds; with `loop` they only begin when it is stopped.
    void Play(float duration, bool loop);
    // Call it in each frame. False once the effect is over.
    bool UpdateEffect(float dt);
    // One that does not loop ends at once.
    void Stop();

private:
    float _duration = 0;
    float _curLife = 0;
    bool _loop = false;
};

}
