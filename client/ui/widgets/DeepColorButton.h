#pragma once

#include "client/Namespace.h"
#include "engine/ui/Button.h"

namespace vanta {

// A button that tints all the graphics in it by its state.
class DeepColorButton : public Button {
protected:
    void ShowState(ControlState state, bool atOnce) override;
};

}
