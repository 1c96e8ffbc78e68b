#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// Taunts, one after the other, across the screen. It goes after the last.
class UIPvpHistoryHUDMessage : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Message; }

protected:
    void OnShow() override;

private:
    Routine PlayMessages();
};

}
