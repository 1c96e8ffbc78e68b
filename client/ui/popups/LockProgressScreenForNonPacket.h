#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Takes all touches and keys while the client itself is at work. It is up from the first Show to the last Hide.
class LockProgressScreenForNonPacket : public UIBase {
public:
    // Ahead of its first use.
    static void LoadProgressScreen();
    static void ShowProgressScreen(bool showSpinLogo);
    static void HideProgressScreen();
    static bool IsActiveLock();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }
    bool HideWhenClose() const override { return true; }

protected:
    // Whoever has hidden it has ended all its uses.
    void OnHide() override { _referenseCount = 0; }

private:
    void ActiveProgress(bool bSpinLogo);
    void CloseProgress();

    int _referenseCount = 0;
};

}
