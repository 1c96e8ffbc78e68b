#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Lies over a slot of the bag that holds more than there is room for, or that has yet to be bought.
class UICardInventoryGroup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    void SetOverSlot() { ShowLock(false); }
    void SetLockSlot() { ShowLock(true); }

protected:
    void Init() override;

private:
    void ShowLock(bool isLock);
};

}
