#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/graphics/ColorBytes.h"

namespace engine {

class Texture;

// A graphic's geometry: quads that are drawn one over the other, in the coordinates of its rectangle's Area().
class Shape {
public:
    struct Corner {
        Vector2 place;
        // The texture coordinate.
        Vector2 uv;
    };
    // Convex; its corners run around it.
    struct Quad {
        std::array<Corner, 4> corners;
        ColorBytes color;
        // An index into Textures().
        uint32_t texture;
    };

    // The quads that follow show this texture, or their plain colour when it is null.
    void Use(std::shared_ptr<Texture> texture);
    void Add(const Rect& place, const Rect& uv, ColorBytes color);
    void Add(const std::array<Corner, 4>& corners, ColorBytes color);
    // Draws copies of the whole shape behind it, each offset by one of `steps`.
    void AddBehind(std::span<const Vector2> steps, const Color& color);

    // The size of a unit on the screen. A shape that calls this is built for one scale, as text is: it is rebuilt for
    // another scale, and snapped to whole pixels as a whole. Other shapes are snapped corner by corner.
    float PixelsPerUnit();

    const std::vector<Quad>& Quads() const { return _quads; }
    const std::vector<std::shared_ptr<Texture>>& Textures() const { return _textures; }
    // The bounds of all quads.
    const Rect& Bounds() const { return _bounds; }
    bool IsForOneScale() const { return _isForOneScale; }

    // Empties it, to be built for a scale.
    void Begin(float pixelsPerUnit);
    // To be called once it has all its quads.
    void End();

private:
    std::vector<Quad> _quads;
    std::vector<std::shared_ptr<Texture>> _textures;
    Rect _bounds;
    float _pixelsPerUnit = 1;
    bool _isForOneScale = false;
};

}
