/*
 * Draws a solid from the front into a square field of lit points, and makes a flat shape and its
 * colouring from that. Triangles are drawn with a depth test, then distances and colours spread
 * from the covered points to the rest. Spreading has to come after all drawing, since it starts
 * from the zero distances that drawing leaves. The shape and the colouring share the finished
 * field.
 */
#include "demo/tools/art/Likeness.h"

#include <algorithm>
#include <array>
#include <memory>

#include "demo/tools/art/Forge.h"

namespace engine::art {
namespace {

// Points in each unit, and to each side.
constexpr int Fineness = 4;
// 480 points a side with 0 at index 240, so the field reaches from -60 to 59.75 units.
constexpr int Size = 120 * Fineness;

struct Point {
    float depth = -1e9f;
    // To the nearest point that the model covers, and its colour.
    float distance = 1e9f;
    Color color;
};
using Field = std::vector<Point>;

// As the shader of what heroes wear and hold has it.
Color Lit(Color color, Vector3 normal) {
    const Vector3 light = Vector3{-0.5f, 0.75f, 0.6f}.Normalized(), halfway = (light + Vector3{0, 0, 1}).Normalized();
    normal = normal.Normalized();
    if (normal.z < 0) normal = -normal;
    // Alpha holds the finish here, not opacity: 1 is plain, 0.9 has full polish, and 0.8 has no
    // polish but full shine, where a flat 1.06 replaces light and shade.
    float finish = 10 * (1 - color.a), shine = std::max(finish - 1, 0.0f), polish = 1 - std::abs(finish - 1);
    float sky = SmoothStep(std::clamp((2 * normal.z * normal.y + 0.4f) / 1.3f, 0.0f, 1.0f));
    float glint = std::pow(std::max(Dot(normal, halfway), 0.0f), 24.0f);
    // Lights are warm, and shades cool.
    Color tint = Lerp(Color{0.72f, 0.64f, 0.78f}, Color{1.5f, 1.46f, 1.36f}, std::max(Dot(normal, light), 0.0f));
    float brightness = 1 + polish * (0.5f * sky - 0.15f + 0.6f * glint);
    color = Times(color, Lerp(Times(tint, {brightness, brightness, brightness}), {1.06f, 1.06f, 1.06f}, shine));
    return {std::min(color.r, 1.0f), std::min(color.g, 1.0f), std::min(color.b, 1.0f), 1};
}

void Draw(const std::array<Vertex, 3>& corners, Field& field) {
    auto across = [](Vector3 a, Vector3 b) { return a.x * b.y - a.y * b.x; };
    Vector3 a = corners[0].position, ab = corners[1].position - a, ac = corners[2].position - a;
    float area = across(ab, ac);
    // Triangles seen edge-on have no area to divide by. The sign of the area is kept, so corners
    // in either order pass the test below.
    if (std::abs(area) < 1e-6f) return;
    // The cast rounds towards zero, so this starts a point early, and the loops run two further to
    // make up for it.
    auto first = [](float v) { return std::clamp(static_cast<int>(v * Fineness) + Size / 2 - 1, 0, Size - 1); };
    auto [left, right] = std::minmax({a.x, corners[1].position.x, corners[2].position.x});
    auto [low, high] = std::minmax({a.y, corners[1].position.y, corners[2].position.y});
    for (int y = first(low); y <= std::min(first(high) + 2, Size - 1); y++) {
        for (int x = first(left); x <= std::min(first(right) + 2, Size - 1); x++) {
            Vector3 p = Vector3{static_cast<float>(x - Size / 2), static_cast<float>(y - Size / 2), 0} / Fineness - a;
            float b = across(p, ac) / area, c = across(ab, p) / area;
            if (b < 0 || c < 0 || b + c > 1) continue;
            Point& point = field[static_cast<size_t>(y) * Size + x];
            float depth = a.z + b * ab.z + c * ac.z;
            if (depth <= point.depth) continue;
            auto mixed = [&](auto value) {
                // The corners weigh 1 - b - c, b and c: for b = 0.25 and c = 0.5 the inner step is
                // 0.5, which gives 0.25, 0.25 and 0.5. The lower limit prevents 0 / 0 at the third
                // corner.
                return Lerp(Lerp(value(0), value(1), b / std::max(1 - c, 1e-6f)), value(2), c);
            };
            point = {depth, 0, Lit(mixed([&](size_t i) { return corners[i].color; }), mixed([&](size_t i) {
                                       return corners[i].normal;
                                   }))};
        }
    }
}

// Tells all other points how far the model is, and its colour there, in two sweeps.
void Spread(Field& field) {
    auto take = [&](int x, int y, int dx, int dy) {
        Point& point = field[static_cast<size_t>(y) * Size + x];
        const Point& other = field[static_cast<size_t>(y + dy) * Size + x + dx];
        float distance = other.distance + std::hypot(static_cast<float>(dx), static_cast<float>(dy)) / Fineness;
        if (distance < point.distance) point = {point.depth, distance, other.color};
    };
    // Takes only from points already passed, so one sweep can carry a distance across the field.
    // The outermost points are left out, as their neighbours would be outside it.
    for (int y = 1; y < Size - 1; y++) {
        for (int x = 1; x < Size - 1; x++) {
            for (auto [dx, dy] : {std::pair(-1, 0), {-1, -1}, {0, -1}, {1, -1}}) take(x, y, dx, dy);
        }
    }
    for (int y = Size - 2; y > 0; y--) {
        for (int x = Size - 2; x > 0; x--) {
            for (auto [dx, dy] : {std::pair(1, 0), {1, 1}, {0, 1}, {-1, 1}}) take(x, y, dx, dy);
        }
    }
}

}

Likeness LikenessOf(Solid solid, float size) {
    Box box = solid.Bounds();
    float scale = size / std::max(box.size.x, box.size.y);
    solid.Place(box.center * -scale, {}, {scale, scale, scale});
    auto field = std::make_shared<Field>(static_cast<size_t>(Size) * Size);
    for (size_t i = 0; i < solid.indices.size(); i += 3) {
        Draw({solid.vertices[solid.indices[i]], solid.vertices[solid.indices[i + 1]],
              solid.vertices[solid.indices[i + 2]]},
             *field);
    }
    Spread(*field);
    // Between the four points around it.
    auto mix = [field](Vector2 p, auto value) {
        // Kept within 1 and 477.5, so that the next column and row exist and all four points are
        // ones the sweeps reach.
        auto place = [](float v) { return std::clamp(v * Fineness + Size / 2, 1.0f, Size - 2.5f); };
        float x = place(p.x), y = place(p.y);
        auto column = static_cast<size_t>(x), row = static_cast<size_t>(y);
        const Point* at = &(*field)[row * Size + column];
        float right = x - static_cast<float>(column), up = y - static_cast<float>(row);
        return Lerp(Lerp(value(at[0]), value(at[1]), right), Lerp(value(at[Size]), value(at[Size + 1]), right), up);
    };
    // Covered points count as -1 and a point beside them as 0.25, so the outline falls four fifths
    // of the way between the two.
    return {
        Shape([mix](Vector2 p) { return mix(p, [](const Point& at) { return at.distance > 0 ? at.distance : -1; }); }),
        [mix](Vector2 p) { return mix(p, [](const Point& at) { return at.color; }); }};
}

}
