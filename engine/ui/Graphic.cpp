#include "engine/ui/Graphic.h"

#include "engine/object/SceneObject.h"

namespace engine {

void Graphic::SetColor(const Color& color) {
    if (_color == color) return;
    _color = color;
    MarkShapeStale();
}

void Graphic::FadeTo(const Color& factor, float /*seconds*/) {
    if (_factor == factor) return;
    _factor = factor;
    MarkShapeStale();
}

void Graphic::MarkShapeStale() {}

void Graphic::OnEnabled() {}
void Graphic::OnDisabled() {}
void Graphic::OnMoved() {}

}
