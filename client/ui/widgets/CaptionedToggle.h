#pragma once

#include "client/Namespace.h"
#include "engine/ui/Toggle.h"

namespace vanta {

// Shows its state on its labels as well as on its target.
class CaptionedToggle : public Toggle {
protected:
    void ShowState(ControlState state, bool atOnce) override;
};

}
