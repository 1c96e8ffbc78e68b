/*
 * Lists a part with its element while it is enabled, and tells the canvas whenever that list
 * changes.
 */
#include "engine/ui/CanvasPart.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace engine {

void CanvasPart::MarkCanvasStale() {
    // A part that no canvas has seen yet has nothing to mark.
    if (Canvas* canvas = _canvas.Get()) canvas->_isStale = true;
}

void CanvasPart::OnEnabled() {
    Element()._parts.push_back(this);
    Element().TellCanvas();
}

void CanvasPart::OnDisabled() {
    std::erase(Element()._parts, Ref<CanvasPart>(this));
    Element().TellCanvas();
}

}
