#include "demo/tools/art/Icon.h"

#include <algorithm>

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"

namespace engine::art {

Icon& Icon::Part(const Shape& shape, Color color, float shine) {
    Paint paint(Lerp(color, {1, 0.97f, 0.88f, 1}, 0.14f), Times(color, {0.78f, 0.68f, 0.78f, 1}));
    paint.bevel = 7;
    paint.shine = shine;
    _layers.push_back({Kind::Part, shape, paint});
    return *this;
}

Icon& Icon::Part(const Likeness& likeness) {
    _layers.push_back({Kind::Part, likeness.shape, palette::Ink, 0, likeness.colorAt});
    return *this;
}

Icon& Icon::Mark(const Shape& shape, const Paint& paint) {
    _layers.push_back({Kind::Mark, shape, paint});
    return *this;
}

Icon& Icon::Shine(const Shape& shape, Color color, float width) {
    _layers.push_back({Kind::Shine, shape, color, width});
    return *this;
}

Icon& Icon::Within(const Shape& shape) {
    for (Layer& layer : _layers) layer.shape = layer.shape & shape;
    return *this;
}

Icon& Icon::Turned(float angle) {
    for (Layer& layer : _layers) layer.shape = layer.shape.Turned(angle);
    float cosine = std::cos(angle * DegreesToRadians), sine = std::sin(angle * DegreesToRadians);
    return MoveColors([=](Vector2 p) { return Vector2{p.x * cosine + p.y * sine, p.y * cosine - p.x * sine}; });
}

Icon& Icon::Scaled(float factor) {
    for (Layer& layer : _layers) layer.shape = layer.shape.Scaled(factor);
    return MoveColors([=](Vector2 p) { return p / factor; });
}

Icon& Icon::Moved(float x, float y) {
    for (Layer& layer : _layers) layer.shape = layer.shape.Moved(x, y);
    return MoveColors([=](Vector2 p) { return p - Vector2{x, y}; });
}

Icon& Icon::MoveColors(const std::function<Vector2(Vector2)>& back) {
    for (Layer& layer : _layers) {
        if (!layer.colorAt) continue;
        layer.colorAt = [colorAt = layer.colorAt, back](Vector2 p) { return colorAt(back(p)); };
    }
    return *this;
}

Icon& Icon::Add(const Icon& other) {
    _layers.insert(_layers.end(), other._layers.begin(), other._layers.end());
    return *this;
}

Drawing Icon::Draw(int size) const {
    Drawing drawing(size, size, static_cast<float>(size) / 100);
    Color ink = palette::Ink;
    for (const Layer& layer : _layers) {
        if (layer.kind == Kind::Part) drawing.Glow(layer.shape.Moved(0, -2), {ink.r, ink.g, ink.b, 0.4f}, 7);
    }
    for (const Layer& layer : _layers) {
        if (layer.kind == Kind::Part) drawing.Fill(layer.shape.Grown(2.2f), ink);
    }
    for (const Layer& layer : _layers) {
        switch (layer.kind) {
            case Kind::Part:
                if (layer.colorAt) {
                    drawing.Fill(layer.shape, layer.colorAt);
                    break;
                }
                drawing.Fill(layer.shape.Grown(0.9f), Lerp(layer.paint.bottom, ink, 0.65f));
                drawing.Fill(layer.shape.Grown(-0.6f), layer.paint);
                break;
            case Kind::Mark:
                drawing.Fill(layer.shape, layer.paint);
                break;
            case Kind::Shine:
                drawing.Glow(layer.shape, layer.paint.top, layer.width);
                break;
        }
    }
    return drawing;
}

}
