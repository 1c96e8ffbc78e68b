#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// What can come of a summoning. Nothing opens it: the publisher's page has the chances.
class UIPopupBMProbability : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override { SetCloseButton("btn_close"); }
};

}
