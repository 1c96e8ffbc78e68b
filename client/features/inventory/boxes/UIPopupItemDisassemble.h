#pragma once

#include <vector>

#include "client/features/inventory/boxes/UIItemBoxBase.h"

namespace vanta {

// What is left of items that have been taken apart.
class UIPopupItemDisassemble : public UIItemBoxBase {
public:
    void ReadySettingData(const std::vector<ItemPacket>& gains, int itemCount);

protected:
    void Init() override;
    void OnItemSelectConfirmed() override { Close(); }
};

}
