#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Blocks all touches and the back key while a request awaits its reply.
class LockProgressScreen : public UIBase {
public:
    static void ShowProgressScreen(bool showSpinLogo);
    static void HideProgressScreen();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }
    void OnFrame() override;

protected:
    void OnShow() override { _isPassage = false; }

private:
    bool _isPassage = false;
};

}
