#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// A friend calls the player to a place. Nobody can call yet, so it can only be closed.
class UIPopupCallUp : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

protected:
    void Init() override;
};

}
