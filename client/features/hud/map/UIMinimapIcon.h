/*
 * A card that looks up its icon element in Init; SetIcon forwards to that element, so it must come
 * after Init.
 */
#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

// A character on the minimap.
class UIMinimapIcon : public UICard {
public:
    void SetIcon(int iconId) { _icon->SetIcon(iconId); }

protected:
    void Init() override { _icon = Element<DynamicIcon>("icon"); }

private:
    Ref<DynamicIcon> _icon;
};

}
