#pragma once

#include "client/data/records/Event.h"
#include "client/protocol/UserEvent.h"

namespace vanta {

// How far the player is in the pass of an event. Each step has a free reward and one for those who have bought the
// pass. Either kind is taken one step after the other.
struct PassProgress {
    PassProgress() = default;
    PassProgress(const EventHubPageInfo& event, const UserEventPacket& pass);

    // The last step that the player's points have reached.
    int level = 0;
    // The last one whose reward was taken.
    int taken = 0;
    int takenPremium = 0;
    bool hasPass = false;

    bool CanTake() const { return taken < level; }
    bool CanTakePremium() const { return hasPass && takenPremium < level; }
};

}
