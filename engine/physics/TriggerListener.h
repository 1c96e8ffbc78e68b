#pragma once

#include "engine/physics/Collider.h"

namespace engine {

// A component that is notified when a trigger and another collider overlap and one of them is its object's; `other` is
// the one that is not. Called in each fixed step, after the components' own fixed steps. Triggers do not detect each
// other.
class TriggerListener {
public:
    virtual ~TriggerListener() = default;

    virtual void OnTriggerBegin(Ref<Collider> /*other*/) {}
    // In each further step while it lasts.
    virtual void OnTriggerStay(Ref<Collider> /*other*/) {}
    // Also when the other one has been destroyed: it is null then.
    virtual void OnTriggerEnd(Ref<Collider> /*other*/) {}
};

}
