#pragma once

#include "client/features/hud/map/UIMinimapNpcList.h"

namespace vanta {

// The same list as a window of its own, behind the others.
class UIMapNpcList : public UIMinimapNpcList {
public:
    int OrderInHierachy() const override { return -1; }
    bool HideWhenClose() const override { return true; }

protected:
    const ComponentKind& CardKind() const override { return ComponentKind::Of<UICardWorldMapNpcList>(); }
    bool StopsAction() const override { return true; }
};

}
