#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A component that hears when a trigger and another collider touch, one of which is its object's; `other` is the one
// that is not. Told in each fixed step, after the components have made theirs. Triggers do not feel each other.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;

    virtual void OnTriggerBegin(Ref<Collider> /*other*/) {}
    // In each further step while it lasts.
    virtual void OnTriggerStay(Ref<Collider> /*other*/) {}
    // Also when the other one has been destroyed: it is none then.
    virtual void OnTriggerEnd(Ref<Collider> /*other*/) {}
};

}
