#pragma once

#include "client/ui/UIManager.h"
#include "engine/world/Camera.h"

namespace vanta {

// The interface is drawn over what the camera beside it sees.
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
