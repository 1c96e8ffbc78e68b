#pragma once

#include "engine/ui/ElementPart.h"

namespace engine {

class Canvas;
class CanvasPicture;

// What has a say in how a canvas looks. Derived classes that override the callbacks below call these as well.
class CanvasPart : public ElementPart {
protected:
    // The canvas is put together anew before it is drawn again. Costs next to nothing.
    void MarkCanvasStale();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override { MarkCanvasStale(); }

private:
    friend class CanvasPicture;

    // Tells the picture what it is.
    virtual void Join(CanvasPicture& /*picture*/) {}

    // The one that it was last seen on.
    Ref<Canvas> _canvas;
};

}
