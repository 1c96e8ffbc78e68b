#pragma once

#include "client/Namespace.h"
#include "engine/world/Camera.h"

namespace vanta {

// On a camera: the walls between it and the target get a small hole. They keep it when they stand there no more.
class CutOutObject : public Component {
public:
    Ref<SceneObject> targetObject;
    LayerMask wallMask{0};

    // The place of a point on the screen as materials with a hole have it: both coordinates are shares of its width.
    static Vector3 CutoutPos(const Camera& camera, Vector3 point);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("targetObject", &CutOutObject::targetObject);
        member("wallMask", &CutOutObject::wallMask);
    }

protected:
    void OnCreated() override;
    void OnFrame() override;

private:
    Ref<Camera> _mainCamera;
};

}
