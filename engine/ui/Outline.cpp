/*
 * Adds an outline to the graphic on the same object by giving its shape four diagonal offsets and
 * a colour. Setters and switching on or off mark that graphic's shape stale, as the outline has no
 * shape of its own.
 */
#include "engine/ui/Outline.h"

#include "engine/object/SceneObject.h"
#include "engine/ui/Graphic.h"

namespace engine {

REGISTER_KIND(Outline);

void Outline::SetColor(const Color& color) {
    if (_color == color) return;
    _color = color;
    MarkShapeStale();
}

void Outline::SetDistance(Vector2 distance) {
    if (_distance == distance) return;
    _distance = distance;
    MarkShapeStale();
}

void Outline::AddTo(Shape& shape) const {
    auto [x, y] = _distance;
    shape.AddBehind({{{x, y}, {x, -y}, {-x, y}, {-x, -y}}}, _color);
}

void Outline::OnEnabled() {
    MarkShapeStale();
}

void Outline::OnDisabled() {
    MarkShapeStale();
}

void Outline::MarkShapeStale() {
    // An object without a graphic is allowed; there is nothing to rebuild then.
    if (Ref<Graphic> graphic = Object().Get<Graphic>()) graphic->MarkShapeStale();
}

}
