#pragma once

#include "client/Namespace.h"
#include "engine/device/Device.h"
#include "engine/object/SceneObject.h"
#include "engine/world/Camera.h"

namespace vanta {

// Keeps an orthographic camera at one unit per pixel, with the origin at the bottom left of the screen.
class UICameraResize : public Component {
public:
    using Needs = Camera;

    static void FitToScreen(Camera& camera) {
        Vector2 half = Device::Instance().screen.Size() / 2;
        camera.orthographicSize = half.y;
        camera.Object().SetPosition({half.x, half.y, 0});
    }

protected:
    void OnFrame() override {
        Vector2 size = Device::Instance().screen.Size();
        if (std::exchange(_size, size) != size) FitToScreen(*Object().Get<Camera>());
    }

private:
    Vector2 _size;
};

}
