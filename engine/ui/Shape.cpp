/*
 * Collects coloured quads, each with the index of its texture, and computes their bounds. Begin
 * empties it for a new scale, Use selects the texture for the quads added after it, and End must
 * follow the last change for the bounds to be right.
 */
#include "engine/ui/Shape.h"

#include <algorithm>
#include <utility>

namespace engine {

void Shape::Use(std::shared_ptr<Texture> texture) {
    _textures.push_back(std::move(texture));
}

void Shape::Add(const Rect& place, const Rect& uv, ColorBytes color) {
    auto corner = [&](float x, float y) {
        return Corner{{place.x + place.width * x, place.y + place.height * y},
                      {uv.x + uv.width * x, uv.y + uv.height * y}};
    };
    Add({corner(0, 0), corner(0, 1), corner(1, 1), corner(1, 0)}, color);
}

void Shape::Add(const std::array<Corner, 4>& corners, ColorBytes color) {
    // Without a texture, an empty entry takes its place, so that the index below cannot wrap
    // around.
    if (_textures.empty()) _textures.push_back(nullptr);
    _quads.push_back({corners, color, static_cast<uint32_t>(_textures.size() - 1)});
}

void Shape::AddBehind(std::span<const Vector2> steps, const Color& color) {
    // Three quads and four steps give fifteen: twelve copies first, then the originals.
    std::vector<Quad> front = std::exchange(_quads, {});
    _quads.reserve(front.size() * (steps.size() + 1));
    for (Vector2 step : steps) {
        for (Quad quad : front) {
            for (Corner& corner : quad.corners) corner.place += step;
            Color shown = color;
            // Copies fade with their original; its other channels are replaced.
            shown.a *= Color(quad.color).a;
            quad.color = shown;
            _quads.push_back(quad);
        }
    }
    _quads.insert(_quads.end(), front.begin(), front.end());
}

float Shape::PixelsPerUnit() {
    // Asking for the scale marks the shape as dependent on it.
    _isForOneScale = true;
    return _pixelsPerUnit;
}

void Shape::Begin(float pixelsPerUnit) {
    _quads.clear();
    _textures.clear();
    _pixelsPerUnit = pixelsPerUnit;
    _isForOneScale = false;
}

void Shape::End() {
    _bounds = {};
    if (_quads.empty()) return;
    Vector2 least = _quads.front().corners[0].place;
    Vector2 most = least;
    for (const Quad& quad : _quads) {
        for (const Corner& corner : quad.corners) {
            least = {std::min(least.x, corner.place.x), std::min(least.y, corner.place.y)};
            most = {std::max(most.x, corner.place.x), std::max(most.y, corner.place.y)};
        }
    }
    _bounds = {least.x, least.y, most.x - least.x, most.y - least.y};
}

}
