#pragma once

#include "engine/ui/Canvas.h"

namespace engine {

// The root canvas; elements that are on no canvas are not drawn. It covers the screen at any resolution: its object is
// scaled so that the UI's reference size fits, and everything below it is measured in UI units.
class ScreenCanvas : public Canvas {
public:
    // While this is set but disabled, the canvas is neither drawn nor hit by touches.
    Ref<Component> camera;
    // The sort order: it covers canvases of a lower order, and those of the same order that were shown before it. Read
    // when the canvas is shown.
    int order = 0;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("order", &ScreenCanvas::order);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Interface;

    void FitToScreen();
    bool IsShown() const;
};

}
