#pragma once

#include "client/ui/UIManager.h"

namespace vanta {

// On the interface's root: tells UIManager of another size of the screen.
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
