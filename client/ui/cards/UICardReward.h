#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The base of the cards that show one reward. While it can be taken, a touch anywhere on the card does so; a long press
// on the item explains it.
class UICardReward : public UICard {
protected:
    void Init() override;
    // False if the reward has no items: then there is nothing to take.
    bool ShowReward(int rewardConfirmId, bool canTake);
    virtual void TakeReward() = 0;

private:
    void OnClickReward();

    bool _canTake = false;
};

}
