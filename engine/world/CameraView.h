#pragma once

#include "engine/base/Maths.h"
#include "engine/object/ComponentKind.h"

namespace engine {

// A way to see the world. Of those that are active one leads every camera that has a driver.
//
// It looks from its object's place along its forward axis. With a subject to follow it keeps its offset to that one, in
// its own axes: turning the view's object goes around the subject. With one to look at it turns to that one.
class CameraView : public Component {
public:
    // The newest of the highest priority; none when none is active.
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
