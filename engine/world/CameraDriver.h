#pragma once

#include "engine/base/Event.h"
#include "engine/world/CameraView.h"

namespace engine {

// Drives the camera on its object from the leading CameraView. While this is disabled, or no view is active, the camera
// is left unchanged. It updates after everything else has moved, before the late callbacks.
class CameraDriver : public Component {
public:
    // Overrides all other views while it exists.
    Ref<CameraView> solo;
    // The seconds over which the camera blends to a new leading view. From a view that is gone it cuts.
    float blendTime = 0;

    // The next frame shows the leading view as it is, without a blend.
    void Cut() { _leader = nullptr; }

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
    // The position counts from the new view's, so that both move along with what it follows.
    CameraView::Pose _from;
    float _blendLeft = 0;
};

}
