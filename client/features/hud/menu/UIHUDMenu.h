#pragma once

#include <map>

#include "client/features/hud/menu/HUDMenuItem.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The menu bar: the most important features, the weight of the bag, and the button that opens all the others.
class UIHUDMenu : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    // Shows the weight of the bag. Call it whenever that may have changed.
    void UpdateUIChangedItem();
    // Something has changed that may lock or unlock an entry.
    void OnChangedContentsOnOff();
    void RefreshRedDot();

protected:
    void Init() override;
    void OnShow() override;

private:
    // As it is shown.
    std::optional<float> _inventoryFillRate;
    std::map<eMenuType, HUDMenuItem> _menuItems;
};

}
