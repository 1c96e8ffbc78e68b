#pragma once

#include "client/Namespace.h"
#include "engine/ui/Button.h"

namespace vanta {

// Shows its state on all that stands in it.
class DeepColorButton : public Button {
protected:
    void ShowState(ControlState state, bool atOnce) override;
};

}
