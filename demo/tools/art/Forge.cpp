/*
 * Makes the parts from which weapons and armour are put together: blades, rods, plates, grips,
 * gems and collars. Blade and Plate build their faces one by one through AddFace, which settles
 * the side they are seen from. The others describe outlines or hoops and leave the faces to Turned
 * and Tube. Rays returns just an outline, in the form that Plate takes.
 */
#include "demo/tools/art/Forge.h"

#include <algorithm>

namespace engine::art::forge {
namespace {

// Turned so that it is seen from the side to which `outward` points.
void AddFace(Solid& solid, std::vector<Vector3> corners, Vector3 outward, Color color) {
    // Sums the triangles that fan out from the first corner, so two corners in the same place do
    // no harm. This happens at a blade's tip, where a strip ends in a point. Faces with next to no
    // area are left out.
    Vector3 normal;
    for (size_t i = 2; i < corners.size(); i++) normal += Cross(corners[i - 1] - corners[0], corners[i] - corners[0]);
    if (normal.Length() < 1e-8f) return;
    if (Dot(normal, outward) < 0) std::reverse(corners.begin(), corners.end());
    solid.Face(corners, color);
}

}

// Joins neighbouring cuts with five strips on the front and five on the back. Fewer than two cuts
// give an empty solid. The ends are not closed, so an end that can be seen should narrow to no
// width.
Solid Blade(const std::vector<Cut>& cuts, const Steel& steel) {
    Solid blade;
    struct Point {
        float x;
        float depth;
    };
    auto across = [&](const Cut& cut) {
        float middle = (cut.left + cut.right) / 2, half = (cut.right - cut.left) / 2;
        // Near the tip the depth shrinks with the width, and the core may not push into the edges.
        // For a cut from -0.05 to 0.05 with thickness 0.02, bevel 0.2 and core 0.01, the points
        // lie at -0.05, -0.03, -0.01, 0.01, 0.03 and 0.05, with a depth of 0.01 between the outer
        // two.
        float depth = std::min(steel.thickness / 2, half * 0.7f), core = std::min(cut.core, half * (1 - steel.bevel));
        float inner = half * (1 - 2 * steel.bevel);
        return std::array<Point, 6>{{{cut.left, 0},
                                     {middle - std::max(inner, core), depth},
                                     {middle - core, depth},
                                     {middle + core, depth},
                                     {middle + std::max(inner, core), depth},
                                     {cut.right, 0}}};
    };
    // One colour for each strip between two of the six points, from left to right.
    const std::array colors{steel.edge, steel.flat, steel.core, steel.flat, steel.edge};
    for (size_t i = 0; i + 1 < cuts.size(); i++) {
        auto low = across(cuts[i]), high = across(cuts[i + 1]);
        for (size_t strip = 0; strip < colors.size(); strip++) {
            for (float side : {-1.0f, 1.0f}) {
                auto at = [&](const std::array<Point, 6>& points, float y, size_t k) {
                    return Vector3{points[k].x, y, side * points[k].depth};
                };
                AddFace(blade,
                        {at(low, cuts[i].y, strip), at(high, cuts[i + 1].y, strip), at(high, cuts[i + 1].y, strip + 1),
                         at(low, cuts[i].y, strip + 1)},
                        {0, 0, side}, colors[strip]);
            }
        }
    }
    return blade;
}

Solid EvenBlade(const std::vector<Vector3>& cuts, const Steel& steel) {
    std::vector<Cut> sides;
    // A cut here is its height, half its width and its core.
    for (Vector3 cut : cuts) sides.push_back({cut.x, -cut.y, cut.y, cut.z});
    return Blade(sides, steel);
}

Solid Rod(const std::vector<Knot>& knots, Color color, int sides, float flatness) {
    std::vector<Hoop> hoops;
    // Flatness scales the second radius alone: below 1 the rod becomes an oval.
    for (const Knot& knot : knots) hoops.push_back({knot.at, {knot.radius, knot.radius * flatness}, color});
    return Tube(hoops, sides);
}

Solid Rods(std::vector<Knot> knots, Color color, int sides, float flatness) {
    return Mirrored(Rod(knots, color, sides, flatness));
}

// Both sides rise from the rim to the middle, where the plate is 2 * depth thick; at the rim it
// has 0.35 of that. The middle must see the whole outline, as triangles run from it to each
// stretch.
Solid Plate(Vector2 middle, const std::vector<Vector2>& outline, float depth, Color color, Color rim) {
    Solid plate;
    float edge = depth * 0.35f;
    for (size_t i = 0; i < outline.size(); i++) {
        Vector2 a = outline[i], b = outline[(i + 1) % outline.size()];
        for (float side : {-1.0f, 1.0f}) {
            AddFace(plate, {{middle.x, middle.y, side * depth}, {a.x, a.y, side * edge}, {b.x, b.y, side * edge}},
                    {0, 0, side}, color);
        }
        // From the middle to the centre of this stretch, which tells AddFace where the outside of
        // the rim is.
        Vector2 outward = (a + b) / 2 - middle;
        AddFace(plate, {{a.x, a.y, edge}, {b.x, b.y, edge}, {b.x, b.y, -edge}, {a.x, a.y, -edge}},
                {outward.x, outward.y, 0}, rim);
    }
    return plate;
}

std::vector<Vector2> Rays(int count, float inner, float outer, float from, float to) {
    std::vector<Vector2> outline;
    bool isWhole = to - from >= 360;
    // A full circle leaves out the last point, which would repeat the first. A part of one keeps
    // it, so that it begins and ends on the inner radius: 3 rays from 0 to 90 degrees give 7
    // points, with the tips at 15, 45 and 75. `count` must be at least 1.
    int steps = isWhole ? 2 * count : 2 * count + 1;
    for (int i = 0; i < steps; i++) {
        float angle = (from + (to - from) * static_cast<float>(i) / static_cast<float>(2 * count)) * DegreesToRadians;
        float radius = i % 2 == 0 ? inner : outer;
        outline.push_back({radius * std::cos(angle), radius * std::sin(angle)});
    }
    return outline;
}

Solid Grip(float from, float to, float radius, Color leather, Color gap, int strips) {
    std::vector<Hoop> hoops;
    float step = (to - from) / static_cast<float>(strips);
    // Each strip swells from 0.85 of the radius to 1.15 and falls back to 0.9 before the next
    // begins. From 0 to 0.2 with 4 strips, the first has its hoops at 0, 0.025 and 0.0425, and the
    // second starts at 0.05.
    for (int i = 0; i < strips; i++) {
        float y = from + step * static_cast<float>(i);
        hoops.push_back({{0, y, 0}, {radius * 0.85f, radius * 0.85f}, leather});
        hoops.push_back({{0, y + step * 0.5f, 0}, {radius * 1.15f, radius * 1.15f}, leather});
        hoops.push_back({{0, y + step * 0.85f, 0}, {radius * 0.9f, radius * 0.9f}, gap});
    }
    hoops.push_back({{0, to, 0}, {radius, radius}, gap});
    return Tube(hoops, 6);
}

Solid Gem(Vector3 center, Vector3 size, Color color, int sides) {
    // The outline reaches from -1 to 1, so `size` counts from the centre: 0.04 upwards makes a gem
    // 0.08 high. Its corners lie at 0.75 of the size sideways.
    return Turned({{0, -1}, {0.75f, -0.35f}, {0.75f, 0.35f}, {0, 1}}, sides, color).Facet().Place(center, {}, size);
}

Solid Collar(float y, float height, float radius, Color color, int sides) {
    // Centred on y, with slanted borders. The ends stay open, as the outline does not return to
    // the axis.
    return Turned({{radius * 0.8f, y - height / 2},
                   {radius, y - height / 4},
                   {radius, y + height / 4},
                   {radius * 0.8f, y + height / 2}},
                  sides, color);
}

Solid Mirrored(Solid solid) {
    // Copied first, since Add changes `solid` itself. What lies across x = 0 ends up there twice.
    Solid other = solid;
    return solid.Add(other.Place({}, {}, {-1, 1, 1}));
}

}
