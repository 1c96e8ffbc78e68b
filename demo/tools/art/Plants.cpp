/*
 * Builds small plants and dead wood for the scenery. Each maker gathers its shapes around the
 * origin in one Solid, from flat blades, turned outlines or tubes, and hands it to Strewn or
 * Standing for the finished model. Where stems differ, Noise is asked at points that follow from
 * their index, so there is no random generator to share or seed. MakePlants calls the makers and
 * keeps their order.
 */
#include <algorithm>

#include "demo/tools/art/Noise.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"
#include "demo/tools/art/Scenery.h"

namespace engine::art {

using namespace palette;

namespace {

// Lit like the ground that it grows on, and seen from both sides.
Solid Blade(std::vector<Vector3> corners, Color color) {
    Solid blade;
    blade.Face(corners, color);
    std::reverse(corners.begin(), corners.end());
    blade.Face(corners, color);
    // Overwrites the normals of both faces, so it has to come after the second one.
    for (Vertex& vertex : blade.vertices) vertex.normal = {0, 1, 0};
    return blade;
}

// `petals` must not be empty, since its size is a divisor below.
Model Flowers(const char* name, const std::vector<Color>& petals, float height) {
    Solid flowers;
    for (int i = 0; i < 9; i++) {
        // Steps of 2.4 radians, near the golden angle, keep the stems from lining up, and the
        // square root spreads them evenly over a disc: from 0.12 for the first to 0.63 for the
        // ninth.
        float angle = static_cast<float>(i) * 2.4f, out = 0.22f * std::sqrt(static_cast<float>(i) + 0.3f);
        float tall = height * (1 + 0.25f * Noise({angle, 2, 3}));
        Vector3 root{out * std::cos(angle), 0, out * std::sin(angle)},
            top = root + Vector3{0.05f * std::cos(angle), tall, 0.05f * std::sin(angle)};
        flowers.Add(Blade({root - Vector3{0.012f, 0, 0}, top, root + Vector3{0.012f, 0, 0}}, DarkGrass));
        flowers.Add(
            Blade({root, root + Vector3{0.14f, tall * 0.5f, 0.05f}, root + Vector3{0.06f, tall * 0.2f, -0.03f}}, Leaf));
        // Goes round the colours: with red, orange, red, three of the nine flowers are orange.
        Color color = petals[static_cast<size_t>(i) % petals.size()];
        constexpr int Petals = 5;
        for (int k = 0; k < Petals; k++) {
            // Petals are 72 degrees apart. The second term turns each flower 48 degrees further
            // than the last, so that they don't look alike.
            float turn = 360.0f * static_cast<float>(k) / Petals + angle * 20;
            flowers.Add(Blade({{0, 0, 0}, {-0.045f, 0.02f, 0.06f}, {0, 0.035f, 0.11f}, {0.045f, 0.02f, 0.06f}}, color)
                            .Place(top, {0, turn, 0}));
        }
        flowers.Add(Turned({{0.026f, 0}, {0, 0.03f}}, 5, Gold).Place(top + Vector3{0, 0.01f, 0}));
    }
    return Strewn(name, std::move(flowers), surfaces::Plants);
}

Model TallGrass() {
    Solid grass;
    for (int i = 0; i < 22; i++) {
        float angle = static_cast<float>(i) * 2.4f, out = 0.1f * std::sqrt(static_cast<float>(i)),
              height = 0.5f + 0.25f * Noise({angle, 4, 0});
        // `aside` is level and at right angles to the way the blade leans, so its flat side faces
        // outwards.
        Vector3 root{out * std::cos(angle), 0, out * std::sin(angle)}, way{std::cos(angle), 0, std::sin(angle)},
            aside = Cross({0, 1, 0}, way) * 0.025f;
        grass.Add(Blade({root - aside, root + way * 0.06f + Vector3{0, height * 0.6f, 0} - aside,
                         root + way * 0.2f + Vector3{0, height, 0},
                         root + way * 0.06f + Vector3{0, height * 0.6f, 0} + aside, root + aside},
                        White));
    }
    return Strewn("TallGrass", std::move(grass.Gradient(0, DarkGrass, 0.7f, Rgb(0xC3CB74))), surfaces::Plants);
}

Model Reeds() {
    Solid reeds;
    for (int i = 0; i < 15; i++) {
        float angle = static_cast<float>(i) * 2.4f, out = 0.13f * std::sqrt(static_cast<float>(i)),
              height = 1.5f + 0.5f * Noise({angle, 1, 0});
        // The root lies 0.5 below the origin and the top adds the same 0.5 back, so `height` still
        // counts from the origin.
        Vector3 root{out * std::cos(angle), -0.5f, out * std::sin(angle)},
            top = root + Vector3{0.12f * std::cos(angle), height + 0.5f, 0.12f * std::sin(angle)};
        reeds.Add(Blade({root - Vector3{0.03f, 0, 0}, Lerp(root, top, 0.6f) - Vector3{0.025f, 0, 0}, top,
                         root + Vector3{0.03f, 0, 0}},
                        Lerp(Rgb(0x5E8A4A), Rgb(0xA9B766), 0.5f + 0.5f * Noise({angle, 5, 0}))));
        // Every third reed bears a head, five in all. On a reed 1.5 high it reaches from 1.16 up
        // to the tip.
        if (i % 3 == 0)
            reeds.Add(Turned({{0, -0.2f}, {0.045f, -0.16f}, {0.045f, 0.1f}, {0, 0.14f}}, 6, DarkLeather)
                          .Place(Lerp(root, top, 0.93f)));
    }
    return Strewn("Reeds", std::move(reeds), surfaces::Plants);
}

Model Fern() {
    Solid fern;
    for (int i = 0; i < 9; i++) {
        Solid frond;
        // Two halves that meet in the middle, in two greens so that the fold shows. Mirroring
        // reverses the order of the corners, which does no harm because Blade has both.
        for (float side : {-1.0f, 1.0f}) {
            frond.Add(Blade({{0, 0.05f, 0},
                             {side * 0.14f, 0.34f, 0.26f},
                             {side * 0.1f, 0.42f, 0.5f},
                             {0, 0.3f, 0.8f},
                             {0, 0.4f, 0.4f}},
                            side > 0 ? Rgb(0x6FA04C) : Rgb(0x4F823F)));
        }
        // Nine times 40 degrees closes the circle, in three sizes by turns: 0.85, 1 and 1.15.
        fern.Add(frond.Place({}, {0, 40 * static_cast<float>(i), 0},
                             Vector3{1, 1, 1} * (0.85f + 0.15f * static_cast<float>(i % 3))));
    }
    return Strewn("Fern", std::move(fern), surfaces::Plants);
}

Solid Cap(float radius, float height, Color stem, Color cap) {
    Solid mushroom = Turned({{radius * 0.36f, -0.05f}, {radius * 0.26f, height}}, 7, stem);
    return mushroom.Add(Turned({{radius * 0.2f, height},
                                {radius, height * 0.92f},
                                {radius * 0.8f, height + radius * 0.42f},
                                {0, height + radius * 0.7f}},
                               9, cap));
}

Model Mushrooms() {
    Solid group = Cap(0.2f, 0.26f, Ivory, Red)
                      .Add(Cap(0.14f, 0.17f, Ivory, Red).Place({0.24f, 0, 0.1f}, {0, 0, -8}))
                      .Add(Cap(0.1f, 0.12f, Ivory, Orange).Place({-0.14f, 0, 0.2f}, {8, 0, 6}));
    return Strewn("Mushrooms", std::move(group), surfaces::Plants);
}

Model Stump() {
    Solid stump =
        Turned({{0.62f, -0.2f}, {0.45f, 0.12f}, {0.38f, 0.55f}, {0.36f, 0.55f}, {0, 0.57f}}, 10, Rgb(0x7A573A)).Facet();
    for (Vertex& vertex : stump.vertices) {
        // Only the cut top is this level, the bark is far steeper. The mushroom is added
        // afterwards, so it keeps its own colours.
        if (vertex.normal.y > 0.9f) vertex.color = Rgb(0xCBA678);
    }
    stump.Add(Cap(0.12f, 0.1f, Ivory, Orange).Place({0.44f, 0.2f, 0.12f}, {0, 0, -30}));
    return Standing("Stump", std::move(stump), 0.5f);
}

Model FallenTrunk() {
    Solid trunk = Turned({{0, -1.9f}, {0.4f, -1.9f}, {0.36f, 0}, {0.3f, 1.8f}, {0, 1.7f}}, 9, Rgb(0x6E5138)).Facet();
    Bend(trunk, 0.5f, 0.06f);
    trunk.Place({0, 0.3f, 0}, {90, 0, 0});
    // Moss grows on what faces up once the trunk lies down, so this has to follow the turn. The
    // branch comes later and stays bare.
    for (Vertex& vertex : trunk.vertices) {
        if (vertex.normal.y > 0.5f) vertex.color = Lerp(vertex.color, Leaf, 0.6f);
    }
    trunk.Add(
        Turned({{0.13f, 0}, {0.08f, 0.8f}, {0, 0.85f}}, 6, Rgb(0x6E5138)).Place({0.1f, 0.5f, 0.7f}, {20, 0, -35}));
    return Standing("FallenTrunk", std::move(trunk), 0.5f);
}

Model DeadTree() {
    const Color bark = Rgb(0x74685E);
    Solid tree = Tube({{{0, -0.3f, 0}, {0.5f, 0.5f}, bark},
                       {{0, 0.3f, 0}, {0.28f, 0.28f}, bark},
                       {{0.15f, 1.8f, 0}, {0.2f, 0.2f}, bark},
                       {{-0.1f, 3.4f, 0.1f}, {0.12f, 0.12f}, bark},
                       {{0.2f, 4.9f, 0}, {0, 0}, bark}},
                      7);
    auto branch = [&](Vector3 from, Vector3 middle, Vector3 to) {
        tree.Add(Tube({{from, {0.12f, 0.12f}, bark}, {middle, {0.07f, 0.07f}, bark}, {to, {0, 0}, bark}}, 5));
    };
    branch({0.12f, 1.7f, 0}, {0.9f, 2.5f, 0.2f}, {1.3f, 3.6f, 0.1f});
    branch({0.05f, 2.4f, 0}, {-0.8f, 3, -0.3f}, {-1.5f, 3.5f, -0.2f});
    branch({-0.05f, 3, 0.1f}, {0.1f, 3.6f, 0.8f}, {-0.2f, 4.4f, 1.2f});
    // Forks from the middle of the first branch, so those two points have to stay the same.
    branch({0.9f, 2.5f, 0.2f}, {1.4f, 2.7f, 0.5f}, {1.9f, 3.1f, 0.5f});
    return Standing("DeadTree", std::move(tree), 0.8f, surfaces::Plants);
}

}

std::vector<Model> MakePlants() {
    std::vector<Model> plants;
    plants.push_back(Flowers("Poppies", {Red, Orange, Red}, 0.42f));
    plants.push_back(Flowers("Daisies", {White, White, Rgb(0xF4E27A)}, 0.3f));
    plants.push_back(Flowers("Bluebells", {Rgb(0x7E8BE0), Violet, Rgb(0x9FB2F0)}, 0.36f));
    for (auto make : {TallGrass, Reeds, Fern, Mushrooms, Stump, FallenTrunk, DeadTree}) plants.push_back(make());
    return plants;
}

}
