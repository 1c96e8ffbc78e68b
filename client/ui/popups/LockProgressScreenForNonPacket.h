#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Blocks all touches and keys while the client itself is busy. Reference-counted: shown from the first Show to the last
// Hide.
class LockProgressScreenForNonPacket : public UIBase {
public:
    // Preloads it.
    static void LoadProgressScreen();
    static void ShowProgressScreen(bool showSpinLogo);
    static void HideProgressScreen();
    static bool IsActiveLock();

    eUIDrawType GetDrawType() const override { return eUIDrawType::Lock; }
    bool HideWhenClose() const override { return true; }

protected:
    // Hiding it by any means ends all its uses.
    void OnHide() override { _referenseCount = 0; }

private:
    void ActiveProgress(bool bSpinLogo);
    void CloseProgress();

    int _referenseCount = 0;
};

// Shows it for as long as this exists.
class ProgressLock {
public:
    ProgressLock() { LockProgressScreenForNonPacket::ShowProgressScreen(true); }
    ~ProgressLock() { LockProgressScreenForNonPacket::HideProgressScreen(); }
    ProgressLock(const ProgressLock&) = delete;
    ProgressLock& operator=(const ProgressLock&) = delete;
};

}
