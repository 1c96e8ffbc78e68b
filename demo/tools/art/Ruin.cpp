/*
 * Builds the models of a ruined place out of blocks, turned outlines and slices. A maker gathers
 * its placed pieces in one Solid; all but the brazier's then hand it to Aged, which tints the
 * vertices and passes it on to Standing to become a Model. Aged reads positions and normals, so
 * pieces have to be in their final place before it runs. Signs and fire join their models after
 * that and keep their colours. MakeRuin calls the makers in turn and adds two stones from Rock.
 */
#include <algorithm>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"
#include "demo/tools/art/Scenery.h"

// What is left of a place that was grand once.
namespace engine::art {

using namespace palette;

namespace {

constexpr Color Old = Rgb(0xB7AE98);
constexpr Color Weathered = Rgb(0x98937F);

// Moss and dirt gather on what faces the sky and near the ground.
Model Aged(const char* name, Solid solid) {
    for (Vertex& vertex : solid.vertices) {
        float moss = 0.5f + 0.9f * Noise(vertex.position * 0.9f);
        if (vertex.normal.y > 0.8f) vertex.color = Lerp(vertex.color, Leaf, std::clamp(moss * 0.6f, 0.0f, 0.55f));
        // Dirt fades with height: at y = 0 the 0.4 is cut to 0.35, at y = 0.5 the share is 0.2,
        // and from y = 1 up nothing is left. It goes over the moss, so low ledges get both.
        vertex.color = Lerp(vertex.color, Rgb(0x7D8862), std::clamp(0.4f - vertex.position.y * 0.4f, 0.0f, 0.35f));
    }
    return Standing(name, std::move(solid), 0.9f);
}

// Courses of blocks along x, up to a broken top.
Solid Masonry(float length, float thickness, float (*topAt)(float along)) {
    constexpr float Course = 0.55f;
    Solid wall;
    for (int row = -1; row < 12; row++) {
        // Row -1 is a footing below y = 0. In C++ -1 % 2 is -1, which counts as true, so it is
        // shifted like the odd rows. These start 0.45 early, which staggers the joints.
        float y = Course * static_cast<float>(row), x = -length / 2 - (row % 2 ? 0.45f : 0.0f);
        while (x < length / 2) {
            float size = 0.95f + 0.25f * Noise({x * 3, y * 3, length}), from = std::max(x, -length / 2),
                  to = std::min(x + size, length / 2);
            // x has to move on before the test below, since its continue would otherwise come back
            // to the same stone without end.
            x += size;
            // Leaves out slivers under 0.2 and stones that rise more than 0.2 over the broken top
            // at their middle. With a top of 3.7, row 6 ends at 3.85 and stays, while row 7 would
            // end at 4.4 and goes.
            if (to - from < 0.2f || y + Course > topAt((from + to) / 2) + 0.2f) continue;
            Vector3 at{(from + to) / 2, y, 0.05f * Noise({x * 5, y * 5, 1})};
            Color tone = Varied(Lerp(Old, Weathered, 0.5f + 0.5f * Noise(at * 1.3f)), at, 0.1f);
            wall.Add(Block({to - from - 0.03f, Course - 0.02f, thickness + 0.08f * Noise(at * 4)}, tone).Place(at));
        }
    }
    return wall;
}

Model RuinWall() {
    return Aged("RuinWall",
                Masonry(6.4f, 0.9f, [](float x) { return 3.7f + 0.9f * Noise({x * 0.8f, 3, 0}) - 0.1f * x; }));
}

Model RuinWallLow() {
    Solid wall = Masonry(5.6f, 0.9f, [](float x) { return 1.9f + 0.9f * Noise({x * 0.9f, 8, 0}) + 0.25f * x; });
    for (Vector3 at : {Vector3{-2, -0.1f, 1.1f}, {-1, -0.15f, 1.6f}, {0.6f, -0.1f, -1.2f}}) {
        wall.Add(Block({0.8f, 0.5f, 0.7f}, Varied(Weathered, at), 0.04f).Place(at, {at.x * 9, at.x * 70, at.z * 8}));
    }
    return Aged("RuinWallLow", std::move(wall));
}

// A round tower that has lost its upper half.
Model RuinTower() {
    // Around a radius of 2.7, fourteen stones have 2 * Pi * 2.7 / 14 = 1.21 each, which their
    // width of 1.2 just fills. Another count or radius needs another width.
    constexpr int Stones = 14;
    constexpr float Radius = 2.7f, Course = 0.62f;
    Solid tower;
    for (int row = -1; row < 13; row++) {
        for (int i = 0; i < Stones; i++) {
            float turn = (static_cast<float>(i) + (row % 2 ? 0.5f : 0.0f)) * 360 / Stones,
                  y = Course * static_cast<float>(row);
            float top = 5.4f + 2.2f * std::sin((turn + 40) * DegreesToRadians) + 0.5f * Noise({turn, 1, 4});
            // The door is cut from rows -1 to 3. Even rows lose the stone at 180 degrees; odd
            // rows, shifted by half a stone, lose those at 167 and 193.
            bool isDoor = std::abs(turn - 180) < 20 && y < 2.2f;
            if (y + Course > top || isDoor) continue;
            Vector3 at{0, y, Radius + 0.05f * Noise({turn, y, 0})};
            // The first Place moves the stone out to the radius, the second turns it about the
            // tower's axis. With the turn in the first, stones would spin on one spot instead of
            // forming a ring.
            tower.Add(Block({1.2f, Course - 0.02f, 0.75f},
                            Varied(Lerp(Old, Weathered, 0.5f + 0.5f * Noise({turn / 40, y, 2})), {turn, y, 1}, 0.1f))
                          .Place(at)
                          .Place({}, {0, turn, 0}));
        }
    }
    return Aged("RuinTower", std::move(tower));
}

// One side of its arch has fallen.
Model RuinGate() {
    Solid gate;
    for (float side : {-1.0f, 1.0f}) {
        for (int row = -1; row < (side < 0 ? 11 : 8); row++) {
            float y = 0.62f * static_cast<float>(row);
            Vector3 at{side * (3.7f + 0.03f * Noise({y * 3, side, 0})), y, 0};
            gate.Add(Block({2.2f, 0.6f, 2.2f}, Varied(row % 2 ? Old : Weathered, at * 2), 0.05f).Place(at));
        }
        gate.Add(Block({2.7f, 0.4f, 2.7f}, Old, 0.06f).Place({side * 3.7f, 0.35f, 0}));
    }
    gate.Add(Block({2.6f, 0.45f, 2.6f}, Old, 0.06f).Place({-3.7f, 6.8f, 0}));
    // A whole arch would take 11 stones from 180 degrees down to 0. Only 7 are laid, from 171.8 to
    // 73.6, so it passes its top at i = 5 and then breaks off.
    constexpr int Steps = 11;
    for (int i = 0; i < 7; i++) {
        float angle = 180 - 180 * (static_cast<float>(i) + 0.5f) / Steps, radians = angle * DegreesToRadians;
        Vector3 at{2.85f * std::cos(radians), 3.9f + 2.6f * std::sin(radians), 0};
        gate.Add(Block({0.84f, 0.9f, 1.7f}, Varied(i % 2 ? Old : Weathered, at), 0.05f)
                     .Place({0, -0.45f, 0})
                     .Place(at, {0, 0, angle - 90}));
    }
    for (Vector3 at : {Vector3{4.6f, 0, 2.2f}, {3.2f, 0, -2.3f}, {5.3f, 0, 0.4f}}) {
        gate.Add(Block({0.9f, 0.8f, 1.2f}, Varied(Weathered, at), 0.05f)
                     .Place(at + Vector3{0, -0.15f, 0}, {at.z * 6, at.x * 50, 9}));
    }
    return Aged("RuinGate", std::move(gate));
}

// With flutes, up to a height at which it may have broken.
Solid Shaft(float height, bool isBroken) {
    constexpr int Sides = 16;
    std::vector<Vector2> outline{{0.5f, 0}, {0.42f, height}};
    if (!isBroken) outline.push_back({0, height});
    Solid shaft = Turned(outline, Sides, Old).Facet();
    for (Vertex& vertex : shaft.vertices) {
        // Turns the direction of the vertex into the number of its side, -8 to 8. Odd ones are
        // pulled in to 0.9, which makes eight flutes. Adding Sides keeps the number positive and,
        // being even, doesn't change which are odd.
        float angle = std::atan2(vertex.position.z, vertex.position.x) / Pi * Sides / 2;
        if (static_cast<int>(std::lround(angle + Sides)) % 2) vertex.position = Scale(vertex.position, {0.9f, 1, 0.9f});
        // Slants the break by up to 0.35 at x = 0.42, about 40 degrees, like the cap below. It
        // uses x as the flutes left it, so the rim lies in one plane.
        if (isBroken && vertex.position.y > height * 0.9f) vertex.position.y += 0.35f * vertex.position.x / 0.42f;
    }
    if (isBroken) {
        Solid top = Turned({{0.41f, 0}, {0.2f, 0.1f}, {0, 0.02f}}, 9, Weathered).Facet();
        shaft.Add(top.Place({0, height, 0}, {0, 0, 40}, {1.25f, 1, 1}));
    }
    return shaft;
}

Model Column() {
    Solid column = Box({0, -0.3f, 0}, {1.5f, 0.6f, 1.5f}, Old, {}, 0.05f)
                       .Add(Turned({{0.66f, 0.3f}, {0.66f, 0.45f}, {0.5f, 0.6f}}, 12, Old));
    column.Add(Shaft(4.6f, false).Place({0, 0.5f, 0})).Add(Turned({{0.42f, 5}, {0.66f, 5.35f}, {0, 5.35f}}, 12, Old));
    return Aged("Column", column.Add(Box({0, 5.3f, 0}, {1.45f, 0.35f, 1.45f}, Old, {}, 0.05f)));
}

Model ColumnBroken() {
    Solid column = Box({0, -0.3f, 0}, {1.5f, 0.6f, 1.5f}, Old, {}, 0.05f)
                       .Add(Turned({{0.66f, 0.3f}, {0.66f, 0.45f}, {0.5f, 0.6f}}, 12, Old));
    column.Add(Shaft(1.9f, true).Place({0, 0.5f, 0}));
    column.Add(Shaft(1.7f, true).Place({0, -0.8f, 0}).Place({1.5f, 0.38f, 0.8f}, {90, 35, 0}));
    return Aged("ColumnBroken", std::move(column));
}

Model Rubble() {
    Solid heap;
    for (int i = 0; i < 11; i++) {
        // Steps of 2.4 radians, close to the golden angle, and a distance that grows with the root
        // of i spread the stones evenly. Their height falls from 0.28 in the middle to -0.08 for
        // the last, at a distance of 1.14, which makes a mound.
        float angle = static_cast<float>(i) * 2.4f, out = 0.36f * std::sqrt(static_cast<float>(i));
        Vector3 at{out * std::cos(angle), 0.28f - out * 0.32f, out * std::sin(angle)};
        heap.Add(Block({0.62f, 0.42f, 0.5f}, Varied(i % 3 ? Weathered : Old, at * 3), 0.05f)
                     .Place(at, {angle * 30, angle * 70, angle * 17}));
    }
    return Aged("Rubble", std::move(heap));
}

// The seat of whoever rules here now.
Model Throne() {
    Solid throne = Box({0, -0.4f, 0}, {6, 0.8f, 4.6f}, Old, {}, 0.06f)
                       .Add(Box({0, 0.4f, -0.4f}, {4.6f, 0.4f, 3.2f}, Weathered, {}, 0.05f));
    throne.Add(Box({0, 0.8f, -0.3f}, {2, 0.75f, 1.5f}, Rgb(0x6A6470), {}, 0.05f));
    for (float side : {-1.0f, 1.0f})
        throne.Add(Box({side * 1.05f, 0.8f, -0.3f}, {0.4f, 1.3f, 1.6f}, Rgb(0x5B5564), {}, 0.05f));
    throne.Add(Slice({{-1.3f, 0}, {1.3f, 0}, {1.2f, 3.2f}, {0.5f, 4.3f}, {0, 5}, {-0.5f, 4.3f}, {-1.2f, 3.2f}}, 0.5f,
                     Rgb(0x5B5564))
                   .Place({0, 0.8f, -1.2f}));
    throne.Add(Slice({{0, -0.7f}, {0.45f, 0}, {0, 0.7f}, {-0.45f, 0}}, 0.6f, Red).Place({0, 4, -1.2f}));
    for (float side : {-1.0f, 1.0f}) {
        // The mirroring comes last, in a Place of its own, so that it flips the shift to 1.15
        // along with the shape.
        throne.Add(Slice({{0, 0}, {0.7f, 0.5f}, {1.5f, 1.9f}, {0.4f, 1.3f}, {0, 1.5f}}, 0.4f, Rgb(0x6A6470))
                       .Place({0, 3.2f, -1.2f}, {}, {1, 1, 1})
                       .Place({1.15f, 0, 0})
                       .Place({}, {}, {side, 1, 1}));
    }
    return Aged("Throne", std::move(throne));
}

// Signs on it shine.
Model Obelisk() {
    Solid stone = Box({0, -0.3f, 0}, {2, 0.7f, 2}, Old, {}, 0.06f);
    stone.Add(Turned({{0, 5.6f}, {0.52f, 4.8f}, {0.95f, 0.3f}}, 4, Rgb(0x817C88)).Facet().Place({}, {0, 45, 0}));
    Model obelisk = Aged("Obelisk", std::move(stone));
    Solid signs;
    for (int side = 0; side < 4; side++) {
        for (int i = 0; i < 4; i++) {
            // The middle of a flat side is nearer to the axis than its corners, by the cosine of
            // 45 degrees. At y = 1.2 the corners are at 0.864, so the sign goes to 0.611 plus
            // 0.005, just outside the stone. The radii and heights repeat the outline above and
            // have to change with it.
            float y = 1.2f + 0.85f * static_cast<float>(i),
                  out = Lerp(0.95f, 0.52f, (y - 0.3f) / 4.5f) * 0.7071f + 0.005f;
            signs.Add(Slice({{0, -0.22f}, {0.12f, 0}, {0, 0.22f}, {-0.12f, 0}}, 0.04f, Sky)
                          .Place({0, y, out}, {-4, 0, 0})
                          .Place({}, {0, 90 * static_cast<float>(side), 0}));
        }
    }
    obelisk.Add("Signs", {.name = "glow", .shines = true}, signs);
    return obelisk;
}

Model Brazier() {
    Solid bowl = Turned({{0.42f, -0.1f},
                         {0.3f, 0.15f},
                         {0.12f, 0.3f},
                         {0.12f, 0.9f},
                         {0.5f, 1.2f},
                         {0.56f, 1.4f},
                         {0.46f, 1.4f},
                         {0, 1.25f}},
                        9, Iron)
                     .Facet();
    Model brazier = Standing("Brazier", std::move(bowl), 0.4f);
    brazier.lamps = {{0, 1.6f, 0}};
    Solid fire;
    for (int i = 0; i < 6; i++) {
        float angle = static_cast<float>(i) * 60, height = i % 2 ? 0.62f : 0.45f;
        // Flames start at 1.28, below the bowl's rim at 1.4, which hides their feet. They lean
        // before they are turned around the bowl, so that all six lean alike.
        fire.Add(Turned({{0.14f, 0}, {0.17f, height * 0.3f}, {0, height}}, 5, i % 2 ? Orange : Rgb(0xF6A93B))
                     .Place({0.2f, 1.28f, 0}, {0, 0, 10})
                     .Place({}, {0, angle, 0}));
    }
    fire.Add(Turned({{0.2f, 0}, {0.2f, 0.3f}, {0, 1}}, 6, PaleGold).Place({0, 1.28f, 0}));
    brazier.Add("Fire", surfaces::Flames, fire);
    return brazier;
}

}

std::vector<Model> MakeRuin() {
    std::vector<Model> ruin;
    for (auto make :
         {RuinWall, RuinWallLow, RuinTower, RuinGate, Column, ColumnBroken, Rubble, Throne, Obelisk, Brazier})
        ruin.push_back(make());
    ruin.push_back(Rock("StandingStone", {{{0, 1.5f, 0}, {0.62f, 1.9f, 0.4f}}}, 0.3f));
    // The lumps overlap: the legs reach up to 1.9, and the slab begins at 1.79.
    ruin.push_back(Rock("StoneTable",
                        {{{-1.3f, 0.8f, 0}, {0.4f, 1.1f, 0.7f}},
                         {{1.3f, 0.8f, 0}, {0.4f, 1.1f, 0.7f}},
                         {{0, 2.15f, 0}, {2.2f, 0.36f, 1}}},
                        0.32f));
    return ruin;
}

}
