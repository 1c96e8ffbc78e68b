#pragma once

#include <map>

#include "client/features/hud/menu/HUDMenuItem.h"
#include "client/ui/UIBase.h"

namespace vanta {

// The whole menu, in the groups and in the order that the table gives it.
class UIHUDMenuDetail : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Widget; }
    eUIPositionType GetPositionType() const override { return eUIPositionType::Right; }
    bool HideWhenClose() const override { return true; }

    // Shows the weight of the bag. Call it whenever that may have changed.
    void UpdateUIChangedItem();
    // Something has changed that may lock or unlock an entry.
    void OnChangedContentsOnOff();
    // Of all kinds that the flag names.
    void RefreshRedDot(eRedDotFlag flag);
    // It is still opening, and its entries are not where they will be.
    bool IsPlayingAnimation() const;

protected:
    void Init() override;
    void OnShow() override;
    void OnParentChanged() override { InitSiblingIndex(); }

private:
    void InitMenuItem(const HUDMenuItem& item);
    // What is not shown stands at the end of its group.
    void InitSiblingIndex();

    std::map<eButtonPosition, Ref<SceneObject>> _menuGroup;
    std::map<eMenuType, HUDMenuItem> _menuItems;
};

}
