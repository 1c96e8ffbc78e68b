#pragma once

#include <functional>

#include "demo/tools/art/Shape.h"
#include "demo/tools/art/Solid.h"

namespace engine::art {

// A model as an icon shows it, lit from the upper left.
struct Likeness {
    Shape shape;
    // At points within the shape, and around it.
    std::function<Color(Vector2)> colorAt;
};

// Seen against the z axis, in the middle of the picture, whose width is 100. The longer side of the model gets `size`.
Likeness LikenessOf(Solid solid, float size);

}
