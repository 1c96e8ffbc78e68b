#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Shape.h"
#include "engine/base/Color.h"

namespace engine::art {

// How the inside of a shape is coloured, from its top to its bottom.
struct Paint {
    Paint(Color color) : top(color), bottom(color) {}
    Paint(Color top, Color bottom) : top(top), bottom(bottom) {}

    Color top;
    Color bottom;
    // The edge towards the light shines and the other one is dark, this wide.
    float bevel = 0;
    float shine = 0.35f;
};

// A picture with a clear background, drawn in units of which `pixels` make one.
class Drawing {
public:
    Drawing(int width, int height, float pixels = 1);

    // Later shapes cover earlier ones.
    Drawing& Fill(const Shape& shape, const Paint& paint);
    Drawing& Fill(const Shape& shape, const std::function<Color(Vector2)>& colorAt);
    // Fades over `width` outwards from the edge.
    Drawing& Glow(const Shape& shape, Color color, float width);
    // Everything outside the shape becomes clear, or fades over `width` outwards from its edge.
    Drawing& Clip(const Shape& shape, float width = 0);

    // Copies another drawing; the place is that of its lower left corner, in pixels.
    Drawing& Place(const Drawing& other, int x, int y);
    // The same, but what is there shows through where the other one is clear.
    Drawing& Lay(const Drawing& other, int x, int y);

    int Width() const { return _width; }
    int Height() const { return _height; }
    std::string ToPng() const;

private:
    template <class Pixel>
    void Each(Pixel pixel);
    void SpreadColors();

    int _width;
    int _height;
    float _pixels;
    // From the top left. Colours are not multiplied by their alpha.
    std::vector<Color> _colors;
};

}
