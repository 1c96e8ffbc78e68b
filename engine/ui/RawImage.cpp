#include "engine/ui/RawImage.h"

#include "engine/object/SceneObject.h"

namespace engine {
namespace {

const RegisteredKind<RawImage> registered;

}

void RawImage::SetTexture(Asset<Texture> texture) {
    if (_texture == texture) return;
    _texture = std::move(texture);
    MarkShapeStale();
}

void RawImage::SetArea(const Rect& area) {
    if (_area == area) return;
    _area = area;
    MarkShapeStale();
}

void RawImage::BuildShape(Shape& shape) {
    shape.Use(_texture);
    shape.Add(Element().CurrentArea(), _area, GetColor());
}

}
