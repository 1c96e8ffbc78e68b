#pragma once

#include "client/Namespace.h"
#include "engine/ui/ElementPart.h"

namespace vanta {

// Turns off the ScrollView on its element while the content fits. A finger that slips on a button then still clicks it.
class ScrollWhenNeeded : public ElementPart {
protected:
    void OnLateFrame() override;
};

}
