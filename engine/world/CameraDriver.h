#pragma once

#include "engine/base/Event.h"
#include "engine/object/ComponentKind.h"
#include "engine/world/CameraView.h"

namespace engine {

// Lets the views lead the camera on its object. While this is off, or no view is active, the camera stays as it is.
// It follows when everything else has moved, before the late callbacks.
class CameraDriver : public Component {
public:
    // Leads alone while it is there.
    Ref<CameraView> solo;

protected:
    void OnEnabled() override;
    void OnDisabled() override { _frame.Leave(); }

private:
    void Follow();

    Subscription _frame;
};

}
