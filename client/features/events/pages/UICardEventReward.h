#pragma once

#include "client/ui/cards/UICardReward.h"

namespace vanta {

// The base of the cards that show one reward of an event. It asks the player before it takes the first one.
class UICardEventReward : public UICardReward {
protected:
    void TakeReward() override;
    virtual void RequestReward() = 0;
};

}
