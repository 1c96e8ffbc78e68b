#pragma once

#include "client/ui/UIBase.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

// A character on the minimap.
class UIMinimapIcon : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Card; }

    void SetIcon(int iconId) { _icon->SetIcon(iconId); }

protected:
    void Init() override { _icon = Element<DynamicIcon>("icon"); }

private:
    Ref<DynamicIcon> _icon;
};

}
