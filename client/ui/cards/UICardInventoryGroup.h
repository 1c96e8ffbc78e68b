#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// An overlay for a bag slot that is over capacity, or has yet to be bought.
class UICardInventoryGroup : public UICard {
public:
    void SetOverSlot() { ShowLock(false); }
    void SetLockSlot() { ShowLock(true); }

protected:
    void Init() override;

private:
    void ShowLock(bool isLock);
};

}
