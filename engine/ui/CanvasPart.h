#pragma once

#include "engine/ui/ElementPart.h"

namespace engine {

class Canvas;
class CanvasPicture;

// A component that affects how a canvas looks. Derived classes that override the callbacks below call these as well.
class CanvasPart : public ElementPart {
protected:
    // Marks the canvas for a rebuild before it is next drawn. Very cheap.
    void MarkCanvasStale();

    void OnEnabled() override;
    void OnDisabled() override;
    void OnMoved() override { MarkCanvasStale(); }

private:
    friend class CanvasPicture;

    // Adds itself to the canvas's draw list.
    virtual void Join(CanvasPicture& /*picture*/) {}

    // The one that it was last seen on.
    Ref<Canvas> _canvas;
};

}
