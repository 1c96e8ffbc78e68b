#pragma once

#include <vector>

#include "demo/tools/art/Drawing.h"
#include "demo/tools/art/Likeness.h"

namespace engine::art {

// A small picture put together from shapes, which lie between -50 and 50 to each side. All icons share one light, one
// outline and one shadow.
//     Icon().Part(Disc(0, 0, 40), Gold).Mark(Star(5, 22, 10), Bronze)
class Icon {
public:
    // A piece that stands out, with an edge of its own.
    Icon& Part(const Shape& shape, Color color, float shine = 0.5f);
    // A model, with the same edge.
    Icon& Part(const Likeness& likeness);
    // Flat colour on what is there.
    Icon& Mark(const Shape& shape, const Paint& paint);
    // Light around a shape.
    Icon& Shine(const Shape& shape, Color color, float width);
    // Only what lies within the shape remains.
    Icon& Within(const Shape& shape);
    // All that has been drawn so far, counter-clockwise.
    Icon& Turned(float angle);
    Icon& Scaled(float factor);
    Icon& Moved(float x, float y);
    Icon& Add(const Icon& other);

    Drawing Draw(int size) const;

private:
    enum class Kind { Part, Mark, Shine };
    struct Layer {
        Kind kind;
        Shape shape;
        Paint paint;
        float width = 0;
        // Of a model.
        std::function<Color(Vector2)> colorAt;
    };

    // `back` tells where a place was before.
    Icon& MoveColors(const std::function<Vector2(Vector2)>& back);

    std::vector<Layer> _layers;
};

}
