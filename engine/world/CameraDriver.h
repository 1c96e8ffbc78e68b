#pragma once

#include "engine/base/Event.h"
#include "engine/world/CameraView.h"

namespace engine {

// Lets the views lead the camera on its object. While this is off, or no view is active, the camera stays as it is.
// It follows when everything else has moved, before the late callbacks.
class CameraDriver : public Component {
public:
    // Leads alone while it is there.
    Ref<CameraView> solo;
    // In so many seconds the camera glides over to a view that takes the lead. From one that is gone it leaps.
    float blendTime = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("blendTime", &CameraDriver::blendTime);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override { _frame.Leave(); }

private:
    void Follow();
    CameraView::Pose Blend(const CameraView::Pose& to);

    Subscription _frame;
    Ref<CameraView> _leader;
    CameraView::Pose _from;
    float _blendLeft = 0;
};

}
