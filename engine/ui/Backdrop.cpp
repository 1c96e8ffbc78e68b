/*
 * Builds a coloured cover with a hole in it. Four rectangles fill the area around the hole's
 * bounding box, then a ring of quads along the outline fades from opaque to clear. For an ellipse,
 * triangles fill what lies between it and the corners of its box. All corners are clamped to the
 * element's area, so parts beyond it collapse to nothing.
 */
#include "engine/ui/Backdrop.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <memory>
#include <numbers>
#include <vector>

#include "engine/graphics/Texture.h"
#include "engine/ui/Rectangle.h"

namespace engine {

REGISTER_KIND(Backdrop);

namespace {

constexpr float PixelsOfSoftEdge = 2;

// Opaque on its left, clear on its right. All of the shape uses it, and so is drawn by one call.
const std::shared_ptr<Texture>& HoleEdge() {
    static const std::shared_ptr<Texture> edge = [] {
        constexpr std::array<uint8_t, 2> Pixels{255, 0};
        auto texture = std::make_shared<Texture>(2, 1, TextureFormat::Alpha8);
        texture->name = "HoleEdge";
        texture->Write({0, 0, 2, 1}, Pixels.data());
        return texture;
    }();
    return edge;
}

// The centres of the two texels, at 1/4 and 3/4 of the width, where neither mixes with the other.
constexpr Vector2 OpaqueUv{0.25f, 0.5f};
constexpr Vector2 ClearUv{0.75f, 0.5f};

// The corners of a hole as directions from its centre, each from -1 to 1.
std::vector<Vector2> HoleOutline(HoleShape shape) {
    // Both outlines run the same way round and do not repeat their first corner, since the caller
    // wraps around.
    if (shape == HoleShape::Rectangle) return {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
    constexpr int Corners = 64;
    std::vector<Vector2> outline;
    for (int i = 0; i < Corners; ++i) {
        float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / Corners;
        outline.push_back({std::cos(angle), std::sin(angle)});
    }
    return outline;
}

}

void Backdrop::BuildShape(Shape& shape) {
    shape.Use(HoleEdge());
    Rect area = Element().CurrentArea();
    Vector2 low{area.x, area.y};
    Vector2 high{area.x + area.width, area.y + area.height};
    auto within = [&](Vector2 point) {
        return Vector2{std::clamp(point.x, low.x, high.x), std::clamp(point.y, low.y, high.y)};
    };
    auto add = [&](std::array<Shape::Corner, 4> corners) {
        for (Shape::Corner& corner : corners) corner.place = within(corner.place);
        shape.Add(corners, GetColor());
    };
    auto fill = [&](Vector2 from, Vector2 to) {
        add({{{from, OpaqueUv}, {{from.x, to.y}, OpaqueUv}, {to, OpaqueUv}, {{to.x, from.y}, OpaqueUv}}});
    };
    Rect seen = _hole.Common(area);
    // Written as a negation so that NaN counts as no hole too.
    if (!(seen.width > 0 && seen.height > 0)) return fill(low, high);

    Vector2 half{_hole.width / 2, _hole.height / 2};
    Vector2 center{_hole.x + half.x, _hole.y + half.y};
    Vector2 holeLow = center - half;
    Vector2 holeHigh = center + half;
    fill(low, {high.x, holeLow.y});
    fill({low.x, holeHigh.y}, high);
    // If the area begins at 0 and the hole at -20, both ends of this strip are clamped to 0 and it
    // has no width.
    fill({low.x, holeLow.y}, {holeLow.x, holeHigh.y});
    fill({holeHigh.x, holeLow.y}, {high.x, holeHigh.y});

    // Converts pixels to units: at 4 pixels per unit the edge is 0.5 units wide. The lower bound
    // prevents a division by zero.
    float soft = PixelsOfSoftEdge / std::max(shape.PixelsPerUnit(), 0.01f);
    // In a hole narrower than two soft edges, the clear outline shrinks to the centre instead of
    // turning inside out.
    Vector2 clear{std::max(half.x - soft, 0.0f), std::max(half.y - soft, 0.0f)};
    auto at = [&](Vector2 direction, Vector2 size) {
        return Vector2{center.x + direction.x * size.x, center.y + direction.y * size.y};
    };
    std::vector<Vector2> outline = HoleOutline(_holeShape);
    for (size_t i = 0; i < outline.size(); ++i) {
        Vector2 from = outline[i];
        Vector2 to = outline[(i + 1) % outline.size()];
        add({{{at(from, half), OpaqueUv},
              {at(to, half), OpaqueUv},
              {at(to, clear), ClearUv},
              {at(from, clear), ClearUv}}});
        if (_holeShape == HoleShape::Rectangle) continue;
        // What is left of this corner of the square around it.
        Vector2 middle = from + to;
        // The signs of the middle pick the quadrant: the first 16 of the 64 segments all fan out
        // from the corner at {1, 1}. That corner is passed twice, which makes the quad a triangle.
        Shape::Corner corner{at({middle.x > 0 ? 1.0f : -1.0f, middle.y > 0 ? 1.0f : -1.0f}, half), OpaqueUv};
        add({{corner, {at(from, half), OpaqueUv}, {at(to, half), OpaqueUv}, corner}});
    }
}

}
