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

// What a graphic looks like: quads that are drawn one over the other, in the coordinates of its rectangle's Area().
class Shape {
public:
    struct Corner {
        Vector2 place;
        // The point of the texture that is seen there.
        Vector2 uv;
    };
    // Convex; its corners run around it.
    struct Quad {
        std::array<Corner, 4> corners;
        ColorBytes color;
        // In Textures().
        uint32_t texture;
    };

    // The quads that follow show this texture, or their plain colour when there is none.
    void Use(std::shared_ptr<Texture> texture);
    void Add(const Rect& place, const Rect& uv, ColorBytes color);
    void Add(const std::array<Corner, 4>& corners, ColorBytes color);
    // Draws copies of all that is there behind it, each moved by one of the steps.
    void AddBehind(std::span<const Vector2> steps, const Color& color);

    // How large a unit is on the screen. A shape that asks is drawn for one scale, as letters are: it is built anew for
    // another one, and is moved to whole pixels as one. Of other shapes, each corner is.
    float PixelsPerUnit();

    const std::vector<Quad>& Quads() const { return _quads; }
    const std::vector<std::shared_ptr<Texture>>& Textures() const { return _textures; }
    // What lies around all quads.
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
