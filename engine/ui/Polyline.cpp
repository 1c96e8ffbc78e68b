#include "engine/ui/Polyline.h"

#include <algorithm>
#include <array>
#include <memory>

#include "engine/graphics/Texture.h"

namespace engine {

REGISTER_KIND(Polyline);

namespace {

// Across the line: opaque but for its edges.
const std::shared_ptr<Texture>& CrossSection() {
    static const std::shared_ptr<Texture> section = [] {
        constexpr std::array<uint8_t, 4> Pixels{0, 255, 255, 0};
        auto texture = std::make_shared<Texture>(4, 1, TextureFormat::Alpha8);
        texture->name = "CrossSection";
        texture->Write({0, 0, 4, 1}, Pixels.data());
        return texture;
    }();
    return section;
}

constexpr Vector2 LeftUv{0.125f, 0.5f};
constexpr Vector2 RightUv{0.875f, 0.5f};

// From a point to the left edge of a line that is two units wide. At a corner, the edges of both pieces meet there.
Vector2 LeftOf(const std::vector<Vector2>& points, size_t i) {
    // A sharper corner is cut off.
    constexpr float LeastCosine = 0.25f;
    Vector2 before = i > 0 ? (points[i] - points[i - 1]).Normalized() : Vector2();
    Vector2 after = i + 1 < points.size() ? (points[i + 1] - points[i]).Normalized() : Vector2();
    Vector2 along = (before + after).Normalized();
    return Vector2{-along.y, along.x} / std::max(Dot(along, i > 0 ? before : after), LeastCosine);
}

}

void Polyline::BuildShape(Shape& shape) {
    std::vector<Vector2> points = _points;
    points.erase(std::ranges::unique(points).begin(), points.end());
    shape.Use(CrossSection());
    for (size_t i = 1; i < points.size(); ++i) {
        Vector2 from = LeftOf(points, i - 1) * (_thickness / 2);
        Vector2 to = LeftOf(points, i) * (_thickness / 2);
        shape.Add({{{points[i - 1] + from, LeftUv},
                    {points[i] + to, LeftUv},
                    {points[i] - to, RightUv},
                    {points[i - 1] - from, RightUv}}},
                  GetColor());
    }
}

}
