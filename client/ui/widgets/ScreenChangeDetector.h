#pragma once

#include "client/ui/UIManager.h"

namespace vanta {

// On the UI root: notifies UIManager when the screen size changes.
class ScreenChangeDetector : public ElementPart {
protected:
    void OnCreated() override {
        _resized = Element().OnResized([this] {
            Vector2 size = Device::Instance().screen.Size();
            if (std::exchange(_size, size) != size) UIManager::Instance().SetMainCameraScreenSize(size);
        });
    }

private:
    Vector2 _size = Device::Instance().screen.Size();
    Subscription _resized;
};

}
