/*
 * Turns shapes into models for a scene. Standing, Inhabited and Strewn are a last step that makers
 * share: they wrap a Solid in a Model and settle its shading, its lamps or whether it blocks the
 * way. The lobby's ground comes from two functions of position, PathAt and GroundHeight, which the
 * grass, its normals and the path all sample, so that they fit together. Plants are put together
 * from tubes, meshed clay and single faces, and MakeScenery collects them with two rocks.
 */
#include "demo/tools/art/Scenery.h"

#include <algorithm>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"

namespace engine::art {

using namespace palette;

// Panes are split off first, since the rest of the solid is then moved away, and get a part of
// their own only if there are some. Shade runs once both parts are in the model, so that it works
// on the whole.
Model Standing(const char* name, Solid solid, float reach, const Material& material) {
    Model model(name);
    Solid panes = solid.TakePanes();
    model.Add(name, material, std::move(solid));
    if (!panes.indices.empty()) model.Add(name, surfaces::Panes, std::move(panes));
    model.Shade(reach, 0.55f, true);
    // Plants stand in thousands, which is quickest while all are alike.
    if (material.name != surfaces::Plants.name) model.Unwrap();
    return model;
}

// The same points serve twice: as places for the lantern's shape, which has to join the house
// before Standing takes it, and as the lamps of the finished model. Without lanterns this is just
// Standing with its default material.
Model Inhabited(const char* name, Solid house, float reach, const std::vector<Vector3>& lanterns) {
    for (Vector3 lantern : lanterns) house.Add(WallLantern().Place(lantern));
    Model model = Standing(name, std::move(house), reach);
    model.lamps = lanterns;
    return model;
}

// Unlike Standing, this neither splits off panes nor shades or unwraps the model.
Model Strewn(const char* name, Solid solid, const Material& material) {
    Model model(name);
    model.Add(name, material, std::move(solid));
    model.blocksWay = false;
    model.castsShadow = false;
    return model;
}

namespace {

constexpr float GroundHalf = 60;

// The path winds through the middle from one end to the other.
float PathAt(float z) {
    // The second factor keeps the path straight at x = 0 up to 8 from the middle and lets it wind
    // fully from 28 on. At z = 18 it is 0.5, which gives x = 2.2.
    return 5 * std::sin(z * 0.06f) * std::clamp(std::abs(z) / 20 - 0.4f, 0.0f, 1.0f);
}

// Flat in the middle, where houses stand, with hills towards the border.
float GroundHeight(float x, float z) {
    // 0 up to a distance of 18, 1 at 58, and cut to 1.5 from 78 on, which the corners of the
    // ground exceed.
    float away = std::clamp((Vector2{x, z}.Length() - 18) / 40, 0.0f, 1.5f);
    float hills = Noise({x / 14, 0, z / 14}) * 2.2f + Noise({x / 6, 5, z / 6}) * 0.5f + 2.2f * away * away;
    // 0 within 3 of the path and 1 from 12 on. Its square below lets the hills rise gently, and as
    // a factor it holds the ground at 0 along the path.
    float beside = std::clamp((std::abs(x - PathAt(z)) - 3) / 9, 0.0f, 1.0f);
    return hills * away * beside * beside;
}

}

Model MakeShadowDisc() {
    constexpr int Sides = 24;
    constexpr Vector2 Outline[] = {{0, 0.5f}, {0.32f, 0.42f}, {0.52f, 0.2f}, {0.68f, 0}};
    Solid disc;
    for (int side = 0; side < Sides; ++side) {
        // Neighbouring outline points, as radius and opacity, span a ring of quads that fades
        // outwards to nothing. In the innermost ring two corners meet in the centre, so one of the
        // two triangles there has no area.
        for (size_t ring = 0; ring + 1 < std::size(Outline); ++ring) {
            auto corner = [&](size_t atRing, int atSide) {
                float angle = 2 * Pi * static_cast<float>(atSide) / Sides;
                auto [radius, opacity] = Outline[atRing];
                return Vertex{{std::sin(angle) * radius, 0, std::cos(angle) * radius}, {0, 1, 0}, {0, 0, 0, opacity}};
            };
            auto first = static_cast<uint32_t>(disc.vertices.size());
            for (Vertex vertex :
                 {corner(ring, side), corner(ring + 1, side), corner(ring + 1, side + 1), corner(ring, side + 1)}) {
                disc.vertices.push_back(vertex);
            }
            for (uint32_t offset : {0, 1, 2, 0, 2, 3}) disc.indices.push_back(first + offset);
        }
    }
    Model model("ShadowDisc");
    model.castsShadow = false;
    model.Add("disc", {.name = "shadow", .shines = true, .blends = true}, disc);
    return model;
}

Model MakeLobbyGround() {
    constexpr int Cells = 48;
    Solid grass, path;
    auto at = [](int i) { return (static_cast<float>(i) / Cells * 2 - 1) * GroundHalf; };
    // Takes the slope from the heights half a unit to either side. On flat ground both differences
    // are 0 and the normal points straight up.
    auto normalAt = [](float x, float z) {
        return Vector3{GroundHeight(x - 0.5f, z) - GroundHeight(x + 0.5f, z), 1,
                       GroundHeight(x, z - 0.5f) - GroundHeight(x, z + 0.5f)}
            .Normalized();
    };
    for (int row = 0; row <= Cells; row++) {
        for (int column = 0; column <= Cells; column++) {
            float x = at(column), z = at(row);
            float tone = 0.5f + 0.35f * Noise({x / 9, 1, z / 9}) + 0.3f * Noise({x / 3, 2, z / 3});
            Color color = Lerp(DarkGrass, Grass, std::clamp(tone, 0.0f, 1.0f));
            float slope = 1 - normalAt(x, z).y;
            // Steep ground shows earth. A rise of 0.5 per unit gives a slope of 0.106 and a share
            // of 0.43; below a slope of 0.02 there is none.
            color = Lerp(color, Earth, std::clamp(slope * 5 - 0.1f, 0.0f, 0.6f));
            grass.vertices.push_back({{x, GroundHeight(x, z), z}, normalAt(x, z), color});
        }
    }
    // The grid takes the number of rows first, then of points in a row, and relies on the order in
    // which the loops pushed them.
    grass.AddGrid(Cells + 1, Cells + 1);

    // The path lies a little above the grass, and sinks into it at its uneven edges.
    constexpr int Steps = 60;
    const float across[] = {-1.9f, -1.4f, 0, 1.4f, 1.9f};
    for (int step = 0; step <= Steps; step++) {
        float z = (static_cast<float>(step) / Steps * 2 - 1) * GroundHalf;
        for (float aside : across) {
            // Only the outer points, at 1.9, count as edge. They lie 0.02 below the grass and the
            // next ones, at 1.4, 0.05 above it, so the path dips under the grass in between. Only
            // the edge is moved by noise, which leaves the middle of the path smooth.
            float edge = std::abs(aside) > 1.6f ? 1.0f : 0.0f;
            float x = PathAt(z) + aside + edge * 0.35f * Noise({aside, 3, z / 2});
            Color color = Lerp(Earth, Lerp(Earth, DarkGrass, 0.6f), edge);
            color = Lerp(color, Parchment, 0.12f + 0.12f * Noise({x, 4, z / 2}));
            path.vertices.push_back({{x, GroundHeight(x, z) + (edge > 0 ? -0.02f : 0.05f), z}, normalAt(x, z), color});
        }
    }
    path.AddGrid(Steps + 1, std::size(across));
    Model model("Ground");
    model.Add("Ground", surfaces::Ground, grass);
    model.Add("Path", surfaces::Ground, path);
    // Its hills are too flat for that, and nothing takes longer to draw as a shadow.
    model.castsShadow = false;
    return model;
}

namespace {

// Balls of leaves, light above and dark below.
Solid Leaves(const std::vector<Vector4>& balls, float cell, Color low, Color high) {
    Clay clay(0.2f);
    for (const Vector4& ball : balls) {
        clay.On(0, White).Add(Ball({ball.x, ball.y, ball.z}, Vector3{1, 0.82f, 1} * ball.w), 0.12f);
    }
    Solid leaves = clay.Mesh(cell);
    // Roughen moves vertices along their normals, so it runs while these are still smooth. After
    // Facet, faces that meet at an edge would be moved in different directions and come apart.
    Roughen(leaves, cell * 1.1f, cell * 0.35f);
    leaves.Facet();
    // Measured after roughening, so that the gradient ends at the real lowest and highest leaf.
    // The start values lie outside any tree, so the first vertex replaces both.
    float bottom = 1e9f, top = -1e9f;
    for (const Vertex& vertex : leaves.vertices) {
        bottom = std::min(bottom, vertex.position.y);
        top = std::max(top, vertex.position.y);
    }
    return leaves.Gradient(bottom, low, top, high);
}

Solid Trunk(const std::vector<Hoop>& hoops) {
    return Tube(hoops, 7);
}

Model Oak(const char* name, Color low, Color high) {
    // Hoops go upwards, from below the ground to one with no radius, which closes the trunk in a
    // point. That point, at 3.4, is hidden in the crown, whose top ball reaches down to about 2.8.
    Solid tree = Trunk({{{0, -0.2f, 0}, {0.48f, 0.48f}, Rgb(0x7A573A)},
                        {{0, 0.25f, 0}, {0.27f, 0.27f}, Rgb(0x7A573A)},
                        {{0.08f, 1.3f, 0}, {0.2f, 0.2f}, Rgb(0x7A573A)},
                        {{0, 2.6f, 0.05f}, {0.15f, 0.15f}, Rgb(0x7A573A)},
                        {{0, 3.4f, 0}, {0, 0}, Wood}});
    tree.Add(Trunk({{{0.05f, 1.6f, 0}, {0.12f, 0.12f}, Wood},
                    {{0.7f, 2.5f, 0.1f}, {0.07f, 0.07f}, Wood},
                    {{1, 3, 0.1f}, {0, 0}, Wood}}));
    tree.Add(Leaves({{0, 3.9f, 0, 1.35f},
                     {1.05f, 3.2f, 0.25f, 0.95f},
                     {-1.0f, 3.3f, 0.3f, 1},
                     {0.1f, 3.2f, -1.0f, 1},
                     {0.15f, 3.0f, 0.95f, 0.85f}},
                    0.5f, low, high));
    return Standing(name, std::move(tree), 1.2f, surfaces::Plants);
}

Model Pine() {
    Solid tree = Trunk({{{0, -0.2f, 0}, {0.3f, 0.3f}, DarkWood},
                        {{0, 0.3f, 0}, {0.17f, 0.17f}, DarkWood},
                        {{0, 1.4f, 0}, {0.12f, 0.12f}, DarkWood}});
    constexpr int Layers = 5, Points = 9;
    for (int i = 0; i < Layers; i++) {
        // Layers shrink from 1.35 to 0.42 as they climb from 0.9 to 4.1. The lowest has its tip at
        // about 2.5, well above the next one's rim at 1.7, so no trunk shows between them.
        float share = static_cast<float>(i) / (Layers - 1), wide = Lerp(1.35f, 0.42f, share),
              y = Lerp(0.9f, 4.1f, share);
        Color low = Lerp(Rgb(0x234A45), DeepLeaf, share), high = Lerp(Rgb(0x41795A), Rgb(0x6FA268), share);
        // Every other point of the rim hangs lower, as branches do.
        std::vector<Vector3> rim;
        for (int k = 0; k < Points * 2; k++) {
            // 18 points make a full turn. The term with share turns the layers against one
            // another, by about 58 degrees from one to the next, so that their points don't line
            // up.
            float angle = (static_cast<float>(k) / Points + share * 1.3f) * Pi, out = wide * (k % 2 ? 0.78f : 1.0f);
            rim.push_back({out * std::cos(angle), y + (k % 2 ? 0.12f : -0.1f), out * std::sin(angle)});
        }
        Vector3 tip{0, y + wide * 1.1f + 0.15f, 0}, core{0, y + 0.25f, 0};
        for (size_t k = 0; k < rim.size(); k++) {
            Vector3 a = rim[k], b = rim[(k + 1) % rim.size()];
            Solid upper, lower;
            // The two faces list the rim in opposite orders, so that one looks up and the other
            // down. Vertices 1 and 2 of the upper one are its rim, which is darkened while the tip
            // stays light.
            upper.Face({tip, b, a}, high);
            upper.vertices[1].color = upper.vertices[2].color = Lerp(low, high, 0.35f);
            lower.Face({core, a, b}, low);
            tree.Add(upper).Add(lower);
        }
    }
    return Standing("Pine", std::move(tree), 1, surfaces::Plants);
}

Model Birch() {
    const Color bark = Rgb(0xE4DFD2), dark = Rgb(0x4E4B4A);
    std::vector<Hoop> trunk{{{0, -0.2f, 0}, {0.22f, 0.22f}, bark}};
    // Dark hoops come at 0.7, 1.7 and 2.7, with one of plain bark 0.07 above them that ends the
    // mark.
    for (int i = 0; i < 6; i++) {
        float y = 0.2f + static_cast<float>(i) * 0.5f, bend = 0.1f * std::sin(y),
              radius = 0.14f - 0.014f * static_cast<float>(i);
        trunk.push_back({{bend, y, 0}, {radius, radius}, i % 2 ? dark : bark});
        trunk.push_back({{bend + 0.01f, y + 0.07f, 0}, {radius, radius}, bark});
    }
    trunk.push_back({{0.05f, 3.6f, 0}, {0, 0}, bark});
    Solid tree = Trunk(trunk);
    tree.Add(Leaves(
        {{0.05f, 4.0f, 0, 0.85f}, {0.4f, 3.2f, 0.15f, 0.75f}, {-0.4f, 3.1f, -0.1f, 0.75f}, {0.05f, 2.5f, 0.2f, 0.65f}},
        0.42f, Rgb(0x6E8F3A), Rgb(0xD3C75A)));
    return Standing("Birch", std::move(tree), 1, surfaces::Plants);
}

Model Bush() {
    Solid bush = Leaves({{0, 0.45f, 0, 0.48f},
                         {0.5f, 0.24f, 0.1f, 0.38f},
                         {-0.46f, 0.26f, 0.12f, 0.4f},
                         {0.05f, 0.25f, -0.42f, 0.4f},
                         {0.1f, 0.22f, 0.42f, 0.34f}},
                        0.2f, DeepLeaf, Rgb(0x8DB858));
    // The count is taken before the loop, as berries add vertices to the bush and would otherwise
    // be picked as leaves themselves. Leaves that face down are skipped without using up one of
    // the 12 berries.
    for (size_t i = 5, count = bush.vertices.size(), berries = 0; i < count && berries < 12; i += 97) {
        // A copy, since Add may move the vertices while the berry is being placed.
        const Vertex leaf = bush.vertices[i];
        if (leaf.normal.y < 0) continue;
        bush.Add(Turned({{0, -0.045f}, {0.045f, 0}, {0, 0.045f}}, 5, berries++ % 3 ? Red : Pink).Place(leaf.position));
    }
    return Standing("Bush", std::move(bush), 0.5f, surfaces::Plants);
}

Model GrassTuft() {
    Solid tuft;
    for (int i = 0; i < 13; i++) {
        float angle = static_cast<float>(i) * 2.4f, out = 0.035f * std::sqrt(static_cast<float>(i));
        float height = 0.2f + 0.16f * (0.5f + 0.5f * Noise({angle, 0, 7}));
        Vector3 root{out * std::cos(angle), 0, out * std::sin(angle)}, way{std::cos(angle), 0, std::sin(angle)};
        Vector3 aside = Cross({0, 1, 0}, way) * 0.018f, middle = root + way * 0.04f + Vector3{0, height * 0.6f, 0};
        Vector3 tip = root + way * (0.1f + out * 0.5f) + Vector3{0, height, 0};
        // The second pass has the corners in reverse order, which gives the blade a face for its
        // other side.
        for (bool back : {false, true}) {
            std::vector<Vector3> blade{root - aside, middle - aside, tip, middle + aside, root + aside};
            if (back) std::reverse(blade.begin(), blade.end());
            Solid leaf;
            leaf.Face(blade, White);
            // Lit like the ground that it grows on.
            for (Vertex& vertex : leaf.vertices) vertex.normal = {0, 1, 0};
            // The gradient ends at 0.32 for all blades and not at their own tips, so that a short
            // one of 0.2 stays darker, at 0.63 of the way.
            tuft.Add(leaf.Gradient(0, DarkGrass, 0.32f, Rgb(0xA9CC62)));
        }
    }
    Model model("GrassTuft");
    model.Add("GrassTuft", surfaces::Plants, std::move(tuft));
    model.blocksWay = false;
    return model;
}

}

std::vector<Model> MakeScenery() {
    std::vector<Model> scenery{Oak("Oak", Lerp(DeepLeaf, DeepBlue, 0.15f), Rgb(0x93BE57)),
                               Oak("OakGolden", Rgb(0xB8702C), Rgb(0xF6D25A)),
                               Oak("OakRed", Rgb(0x8E3430), Rgb(0xEE8A3C))};
    for (auto make : {Pine, Birch, Bush, GrassTuft}) scenery.push_back(make());
    scenery.push_back(
        Rock("Rock", {{{0, 0.25f, 0}, {0.62f, 0.5f, 0.5f}}, {{0.5f, 0.1f, 0.3f}, {0.32f, 0.26f, 0.3f}}}, 0.2f));
    // Lumps reach below the ground, here to -0.5, so that no gap shows underneath. The cell is
    // twice that of the smaller rock.
    scenery.push_back(Rock("Boulder",
                           {{{0, 0.7f, 0}, {1.2f, 1.2f, 0.95f}},
                            {{1.0f, 0.3f, 0.5f}, {0.6f, 0.55f, 0.6f}},
                            {{-0.9f, 0.25f, 0.5f}, {0.5f, 0.45f, 0.5f}}},
                           0.4f));
    return scenery;
}

}
