/*
 * Counts down the life of one effect as its owner passes in the frame times; a looping one does
 * not age.
 */
#include "client/player/input/UIClickEffectComponent.h"

#include <utility>

namespace vanta {

void UIClickEffectComponent::Play(float duration, bool loop) {
    _duration = duration;
    _curLife = duration;
    _loop = loop;
}

bool UIClickEffectComponent::UpdateEffect(float dt) {
    if (_loop) return true;
    // Tested before subtracting: a life of 0.5 with steps of 0.25 gives true twice, and false on
    // the third call.
    if (_curLife <= 0) return false;
    _curLife -= dt;
    return true;
}

void UIClickEffectComponent::Stop() {
    _curLife = std::exchange(_loop, false) ? _duration : 0;
}

}
