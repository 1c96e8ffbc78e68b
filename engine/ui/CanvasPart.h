#pragma once

#include "engine/ui/Rectangle.h"

namespace engine {

class Canvas;

// What has a say in how its canvas looks. Derived classes that override the callbacks below call them here as well.
class CanvasPart : public Component {
public:
    using Needs = Rectangle;

protected:
    // The canvas is put together anew before it is drawn again. Costs next to nothing.
    void MarkCanvasStale();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override { MarkCanvasStale(); }

private:
    friend class Canvas;

    // The nearest one above, as it was when its parts were last collected.
    Ref<Canvas> _canvas;
};

}
