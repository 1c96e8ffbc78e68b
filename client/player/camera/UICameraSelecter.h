#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The piece of the HUD with which the player changes the view, and opens the chat.
class UICameraSelecter : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

    void onClickCamera();
    void onClickChat();

protected:
    void Init() override;
    void OnShow() override { StartRoutine(coChangeCamera()); }

private:
    Routine coChangeCamera();
    // To the one that the player has chosen.
    void ChangeCamera();
};

}
