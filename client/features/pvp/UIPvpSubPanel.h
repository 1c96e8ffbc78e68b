#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A tab of the window of the player's fights. It is active while it is shown.
class UIPvpSubPanel : public UICard {
public:
    // The records or the board have changed, or the tab has been opened.
    virtual void UpdateUI() {}
};

}
