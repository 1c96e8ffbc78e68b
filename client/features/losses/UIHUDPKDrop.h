#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The button in the HUD while the player can restore what it has lost by dying. A mark for experience and one for items
// have the colour of the loss whose time ends first.
class UIHUDPKDrop : public UICard {
protected:
    void Init() override;
    void OnShow() override;
    void OnHide() override { CancelCalls("DropExpired"); }

private:
    void RefreshButton();
};

}
