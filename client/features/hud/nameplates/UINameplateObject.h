#pragma once

#include "client/features/hud/nameplates/UINameplateBase.h"

namespace vanta {

// Names an item on the ground. A touch picks it up.
class UINameplateObject : public UINameplateBase {
public:
    void RefreshName() override;
    void OnPicking() override {}

protected:
    void Init() override;
    void OnCreateInner(ZoneCharacter& zc) override;
    void OnPushPoolInner() override {}
    // It has only one form.
    void OnFullDisplay() override {}
    void OnSimpleDisplay() override {}

private:
    void OnClickText();
};

}
