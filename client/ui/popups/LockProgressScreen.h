#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Takes all touches and the back key while the answer to a request is due.
class LockProgressScreen : public UIBase {
public:
    static void ShowProgressScreen(bool showSpinLogo);
    static void HideProgressScreen();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }
};

}
