#pragma once

#include "client/ui/UIManager.h"
#include "engine/world/Camera.h"

namespace vanta {

// Has the UI drawn over the view of the camera on the same object.
class RenderSceneScreen : public Component {
public:
    using Needs = Camera;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("isAwakeInit", &RenderSceneScreen::isAwakeInit);
    }

    bool isAwakeInit = true;

    Ref<Camera> cam() const { return Object().Get<Camera>(); }

protected:
    void OnCreated() override {
        if (isAwakeInit) UIManager::Instance().SetCameraRender(cam());
    }
};

}
