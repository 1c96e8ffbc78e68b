#pragma once

#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// A virtual camera. One of the active views leads, and controls every camera that has a driver.
//
// It looks from its object's position along its forward axis. With a follow target it keeps its offset from the target,
// in its own axes: rotating the view's object orbits the target. With a look-at target it rotates to face that.
class CameraView : public Component {
public:
    // The newest of the highest priority; null if none is active.
    static Ref<CameraView> Leading();

    int priority = 0;
    Ref<SceneObject> follow;
    Vector3 followOffset;
    Ref<SceneObject> lookAt;
    Vector3 lookAtOffset;
    float fieldOfView = 60;

    struct Pose {
        Vector3 position;
        Quaternion rotation;
        float fieldOfView = 0;
    };
    virtual Pose Now() const;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("priority", &CameraView::priority);
        member("follow", &CameraView::follow);
        member("followOffset", &CameraView::followOffset);
        member("lookAt", &CameraView::lookAt);
        member("lookAtOffset", &CameraView::lookAtOffset);
        member("fieldOfView", &CameraView::fieldOfView);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;
};

}
