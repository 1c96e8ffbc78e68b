#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The age from which on the game is suitable.
class UIOptionGradePopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
};

}
