#pragma once

#include "client/data/Row.h"
#include "client/protocol/enums/Ui.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace vanta {

class UIBase;
struct UIConfig;

// A menu's button for one feature, and the lock that may lie over it.
struct HUDMenuItem {
    Row<UIConfig> configData;
    Ref<Button> btnMenu;
    // May be missing.
    Ref<Label> txtLabel;
    Ref<SceneObject> objLock;
    Ref<Label> txtLockLv;
    bool isLock = false;

    // From the menu's elements that are named after the type.
    HUDMenuItem(const UIBase& menu, eMenuType type);
    // The table has the feature, and the template its elements.
    bool IsValid() const { return configData && btnMenu && objLock && txtLockLv; }
    void ApplyLock();
    static bool IsLocked(const UIConfig& config);
};

}
