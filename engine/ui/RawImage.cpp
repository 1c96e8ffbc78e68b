/*
 * Draws a texture as a single quad over the element, with ShownArea choosing which part of it is
 * visible.
 */
#include "engine/ui/RawImage.h"

#include <algorithm>

#include "engine/object/SceneObject.h"

namespace engine {

REGISTER_KIND(RawImage);

void RawImage::BuildShape(Shape& shape) {
    shape.Use(_texture);
    Rect place = Element().CurrentArea();
    shape.Add(place, ShownArea(place), GetColor());
}

Rect RawImage::ShownArea(const Rect& place) const {
    if (!_covers || !_texture || place.width <= 0 || place.height <= 0) return _area;
    // A texture of 200 by 100 in a square place is wider by 2, so half its width is shown, from
    // 0.25 to 0.75, at full height.
    float widerBy =
        (_area.width * _texture->Width() / place.width) / (_area.height * _texture->Height() / place.height);
    float width = _area.width / std::max(widerBy, 1.0f);
    float height = _area.height * std::min(widerBy, 1.0f);
    return {_area.x + (_area.width - width) / 2, _area.y + (_area.height - height) / 2, width, height};
}

}
