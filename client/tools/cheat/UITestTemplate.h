#pragma once

#include "client/ui/UIBase.h"

namespace vanta {

// The least that a window does: it finds its elements, and reacts to a button.
class UITestTemplate : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::HUD; }

protected:
    void Init() override;

private:
    void OnClickOverride();
    Routine Remove();
};

}
