#include "engine/ui/RawImage.h"

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(RawImage);

void RawImage::BuildShape(Shape& shape) {
    shape.Use(_texture);
    shape.Add(Element().CurrentArea(), _area, GetColor());
}

}
