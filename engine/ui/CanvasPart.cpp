#include "engine/ui/CanvasPart.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Canvas.h"

namespace engine {

void CanvasPart::MarkCanvasStale() {
    if (Canvas* canvas = _canvas.Get()) canvas->_isStale = true;
}

void CanvasPart::OnEnabled() {
    Rectangle& element = *Object().Get<Rectangle>();
    element._parts.push_back(this);
    element.TellCanvas();
}

void CanvasPart::OnDisabled() {
    Rectangle& element = *Object().Get<Rectangle>();
    std::erase(element._parts, Ref<CanvasPart>(this));
    element.TellCanvas();
}

}
