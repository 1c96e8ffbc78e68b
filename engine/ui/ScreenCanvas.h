#pragma once

#include "engine/ui/Canvas.h"

namespace engine {

// The canvas that everything on the screen stands on; what lies on none is not seen. It covers the screen, whatever the
// size of that: its object is scaled so that the interface's reference size fits, and all below it counts in interface
// units.
class ScreenCanvas : public Canvas {
public:
    // While this one is there but off, the canvas is neither seen nor touched.
    Ref<Component> camera;
    // It covers those of a lower one, and those of the same that were shown before it. It counts when it is shown.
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
