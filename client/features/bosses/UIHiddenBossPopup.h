#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The hidden boss: who it is, what it leaves, how long it stays, and the way to it.
class UIHiddenBossPopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowBoss();
    Routine UpdateHiddenBoss();
};

}
