/*
 * Builds the things that stand in the cave: crystals, glowing mushrooms, a pillar, stalagmites,
 * the mouth and the exit, and a miners' lamp. Turned profiles, blocks or clay become solids with
 * colours in their vertices, and Standing makes a model of them. Shining adds a glowing part and a
 * blended disc of light on the ground; CaveExit adds both by itself. MakeCavern calls the makers
 * and returns their models in a fixed order.
 */
#include <algorithm>

#include "demo/tools/art/Carpentry.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Rocks.h"
#include "demo/tools/art/Scenery.h"

// What stands in the cave, and before it.
namespace engine::art {

using namespace palette;

namespace {

constexpr Color CaveRock = Rgb(0x6B6478);

const Material Glow{.name = "glow", .shines = true};

// Light on the ground around what shines.
Solid Pool(float radius, Color color, float strength) {
    // The profile lies 0.12 to 0.14 above y = 0, so that the disc does not coincide with flat
    // ground at that height.
    Solid pool = Turned({{radius, 0.12f}, {radius * 0.5f, 0.13f}, {0, 0.14f}}, 14, color);
    for (Vertex& vertex : pool.vertices) {
        // The light falls off with the square of the share. For a strength of 0.55 the alpha is
        // 0.55 in the middle, 0.1375 on the ring at half the radius and 0 at the rim, so the disc
        // ends without an edge. It takes a material that blends.
        float share = 1 - Vector2{vertex.position.x, vertex.position.z}.Length() / radius;
        vertex.color.a = strength * share * share;
    }
    return pool;
}

Model Shining(const char* name, Solid stone, Solid shining, float radius, Color light) {
    Model model = Standing(name, std::move(stone), 0.5f);
    model.Add("Glow", Glow, std::move(shining));
    model.Add("Light", {.name = "light", .shines = true, .blends = true}, Pool(radius, light, 0.55f));
    return model;
}

Model Crystals(const char* name, Color low, Color high) {
    Solid foot = Turned({{0.9f, -0.3f}, {0.75f, 0.12f}, {0.35f, 0.3f}, {0, 0.32f}}, 8, CaveRock).Facet();
    Bend(foot, 0.4f, 0.1f);
    Solid crystals;
    struct Shard {
        float turn, lean, height, width;
    };
    // The list gets its type from the first entry, which is why that one has to name Shard and the
    // others need only braces.
    for (auto [turn, lean, height, width] : {Shard{0, 6, 2.3f, 0.34f},
                                             {75, 24, 1.6f, 0.26f},
                                             {150, 32, 1.15f, 0.2f},
                                             {215, 22, 1.8f, 0.25f},
                                             {290, 38, 1, 0.2f},
                                             {330, 48, 0.8f, 0.15f}}) {
        Solid shard =
            Turned({{width * 0.7f, 0}, {width, height * 0.25f}, {width * 0.75f, height * 0.78f}, {0, height}}, 6, White)
                .Facet();
        // Each face has its own brightness, as if light ran through it.
        for (Vertex& vertex : shard.vertices) {
            // The shard is coloured while it still stands upright, so y / height runs from 0 to 1
            // along it. A face towards +x gets 0.85 * 0.7 + 0.4 = 0.995 at the tip, almost `high`;
            // one towards -x gets 0.15 * 0.7 = 0.105 at the foot, almost `low`. Facet comes first
            // because the normals are read here.
            float light = 0.5f + 0.35f * vertex.normal.x + 0.3f * vertex.normal.y;
            vertex.color = Lerp(low, high, std::clamp(light * 0.7f + 0.4f * vertex.position.y / height, 0.0f, 1.0f));
        }
        // Leaning comes before turning about y, so that each shard leans in the direction of its
        // own turn and the cluster fans out.
        crystals.Add(shard.Place({0, 0, 0.12f}, {lean, 0, 0}).Place({}, {0, turn, 0}));
    }
    return Shining(name, std::move(foot), std::move(crystals), 4.5f, high);
}

Model GlowCaps() {
    Solid stems, caps;
    struct Cap {
        Vector3 at;
        float height, radius;
    };
    for (auto [at, height, radius] : {Cap{{0, 0, 0}, 1.5f, 0.7f},
                                      {{0.85f, 0, 0.3f}, 0.95f, 0.48f},
                                      {{-0.55f, 0, 0.62f}, 0.65f, 0.38f},
                                      {{0.2f, 0, -0.8f}, 0.5f, 0.3f},
                                      {{-0.8f, 0, -0.35f}, 0.4f, 0.22f}}) {
        stems.Add(Turned({{radius * 0.34f, -0.1f}, {radius * 0.2f, height * 0.5f}, {radius * 0.24f, height}}, 7,
                         Rgb(0xB9C9C4))
                      .Place(at));
        // The profile starts at a hole in the underside, goes out to the rim and climbs to the
        // crown. The hole is 0.2 of the radius wide, and the stem, 0.24 at its top, fills it.
        Solid cap = Turned({{radius * 0.2f, height * 0.98f},
                            {radius, height * 0.94f},
                            {radius * 0.85f, height + radius * 0.3f},
                            {radius * 0.4f, height + radius * 0.55f},
                            {0, height + radius * 0.6f}},
                           9, White);
        // A normal that points down gives 0 and the first, paler colour; one that points up gives
        // 1 and the second. So the caps are brightest from beneath.
        for (Vertex& vertex : cap.vertices)
            vertex.color = Lerp(Rgb(0xB8FFE6), Rgb(0x2FA79B), std::clamp(0.5f + vertex.normal.y * 0.5f, 0.0f, 1.0f));
        caps.Add(cap.Place(at));
    }
    return Shining("GlowCaps", std::move(stems), std::move(caps), 4, Rgb(0x58E0C4));
}

// Tall rock that once reached the ceiling.
Model CavePillar() {
    // The foot begins below the ground. The waist is 0.85 at a height of 3.6, and the head widens
    // to 1.5 again before it breaks off.
    Solid pillar = Turned({{2, -0.5f},
                           {1.5f, 0.6f},
                           {0.95f, 2.4f},
                           {0.85f, 3.6f},
                           {1.15f, 5.2f},
                           {1.5f, 6.2f},
                           {0.6f, 6.5f},
                           {0, 6.4f}},
                          11, CaveRock)
                       .Facet();
    Bend(pillar, 0.9f, 0.35f);
    pillar.Facet().Gradient(0, Rgb(0xE8E0F0), 6.5f, Rgb(0x5A5470));
    return Standing("CavePillar", std::move(pillar), 1);
}

Model Stalagmites() {
    Solid stones;
    struct Cone {
        Vector3 at;
        float height, radius;
    };
    for (auto [at, height, radius] : {Cone{{0, 0, 0}, 2.3f, 0.55f},
                                      {{0.8f, 0, 0.3f}, 1.3f, 0.42f},
                                      {{-0.6f, 0, 0.5f}, 1, 0.36f},
                                      {{0.2f, 0, -0.75f}, 0.7f, 0.32f}}) {
        Solid cone = Turned(
            {{radius * 1.25f, -0.3f}, {radius * 0.7f, height * 0.3f}, {radius * 0.35f, height * 0.7f}, {0, height}}, 8,
            CaveRock);
        Bend(cone, 0.35f, 0.08f);
        // Each cone is shaded over its own height before it joins the rest. One gradient over all
        // of them would leave the short ones without their light tips.
        stones.Add(cone.Facet().Gradient(0, Rgb(0xC9C0D8), height, White).Place(at));
    }
    return Standing("Stalagmites", std::move(stones), 0.6f);
}

// Rocks around a dark way into the hill, which leads towards -z.
Model CaveMouth() {
    Clay clay(0.2f);
    // One bone is enough for rock, and white leaves the tone to the gradient below.
    clay.On(0, White);
    clay.Add(Slab({0, 3.2f, -2.6f}, {5.6f, 3.9f, 2.6f}, 1.3f, {4, 3, 2}), 0.2f);
    clay.Add(Slab({-3.9f, 1.6f, -0.2f}, {1.5f, 2.9f, 1.5f}, 0.7f, {8, 20, 9}), 0.3f);
    clay.Add(Slab({4, 1.4f, 0}, {1.6f, 2.5f, 1.6f}, 0.7f, {5, -25, -8}), 0.3f);
    clay.Add(Slab({0.3f, 5.6f, -0.4f}, {3.4f, 1.1f, 1.6f}, 0.6f, {12, 5, -5}), 0.3f);
    clay.Add(Slab({-6, 0.6f, 0.4f}, {1.2f, 1.2f, 1}, 0.5f, {10, 30, 12}), 0.2f);
    // The cuts follow all the additions because clay is worked in order: a piece added later would
    // fill the passage again. The limb hollows out a round vault, and the slab widens it into
    // straight sides near the ground.
    clay.Cut(Limb({0, 1.9f, 3}, 2.2f, {0, 1.8f, -3.6f}, 1.9f), 0.2f);
    clay.Cut(Slab({0, 0, 0}, {2.1f, 1.9f, 3.8f}, 0.3f), 0.2f);
    Solid rock = clay.Mesh(0.7f);
    Roughen(rock, 1.1f, 0.28f);
    rock.Facet().Gradient(-0.5f, Rgb(0x87837F), 7, Rgb(0xC4BCA8));
    for (Vertex& vertex : rock.vertices) {
        if (vertex.normal.y > 0.75f) vertex.color = Lerp(vertex.color, Leaf, 0.55f);
        // It gets dark inside.
        bool isInside = std::abs(vertex.position.x) < 2.6f && vertex.position.y < 4.3f;
        // The share is 1 from z = -1.5 inwards and 0 from about z = 1.83 outwards. This comes
        // after the green tint, so that leaves inside go dark as well.
        if (isInside)
            vertex.color = Lerp(vertex.color, Rgb(0x0D0B14), std::clamp(0.55f - vertex.position.z * 0.3f, 0.0f, 1.0f));
    }
    Model mouth = Standing("CaveMouth", std::move(rock), 1.2f);
    Solid dark;
    // Closes the passage at z = -2.6. It reaches 2.8 to each side, more than the passage does, so
    // that its edges are hidden in the rock.
    dark.Face({{2.8f, -0.5f, -2.6f}, {2.8f, 4.6f, -2.6f}, {-2.8f, 4.6f, -2.6f}, {-2.8f, -0.5f, -2.6f}}, Rgb(0x07060C));
    mouth.Add("Dark", Glow, dark);
    return mouth;
}

// The vale outside, seen from inside; the way out leads towards -z.
Model CaveExit() {
    Solid frame;
    for (int i = 0; i < 11; i++) {
        // Eleven blocks stand 18 degrees apart. The first is at (2.9, 0.6), rolled by -90, and the
        // sixth is the keystone at (0, 3.7) without any roll. The two other angles come from the
        // place, so the arch is crooked in the same way each time.
        float angle = 180 * static_cast<float>(i) / 10, radians = angle * DegreesToRadians;
        Vector3 at{2.9f * std::cos(radians), 0.6f + 3.1f * std::sin(radians), 0};
        frame.Add(Block({1.5f, 1.1f, 1.7f}, Varied(CaveRock, at), 0.2f)
                      .Place({0, -0.5f, 0})
                      .Place(at, {at.x * 3, at.y * 5, angle - 90}));
    }
    Solid light;
    light.Face({{2.4f, 0, -0.5f},
                {2.4f, 2.2f, -0.5f},
                {1.4f, 3.4f, -0.5f},
                {-1.4f, 3.4f, -0.5f},
                {-2.4f, 2.2f, -0.5f},
                {-2.4f, 0, -0.5f}},
               White);
    // This recolours all that `light` holds so far, so it has to run before the hills are added.
    // The sky's top is at 3.4, which makes the share run from 0 to 1.
    for (Vertex& vertex : light.vertices) vertex.color = Lerp(Rgb(0xB9DCE6), Rgb(0x5B9FD0), vertex.position.y / 3.4f);
    // Hills, each before the last, and the path.
    light.Face({{2.4f, 0, -0.48f},
                {2.4f, 1.9f, -0.48f},
                {1, 2.1f, -0.48f},
                {-0.9f, 1.4f, -0.48f},
                {-2.4f, 1.6f, -0.48f},
                {-2.4f, 0, -0.48f}},
               Rgb(0x6F9C7C));
    // Each layer lies 0.02 nearer to the viewer than the last, from -0.5 to -0.42, or they would
    // flicker through one another. All outlines run from the right foot over the top to the left,
    // so that the faces are turned the same way.
    light.Face({{2.4f, 0, -0.46f}, {2.4f, 1, -0.46f}, {0.4f, 1.2f, -0.46f}, {-2.4f, 1.3f, -0.46f}, {-2.4f, 0, -0.46f}},
               Rgb(0x6B9A3F));
    light.Face({{1.1f, 0, -0.44f}, {0.5f, 1.15f, -0.44f}, {0.2f, 1.15f, -0.44f}, {-1.1f, 0, -0.44f}}, Rgb(0xBFA26B));
    for (Vector2 pine : {Vector2{-1.5f, 1.1f}, {-1, 1}, {1.7f, 0.9f}}) {
        light.Face(
            {{pine.x + 0.35f, pine.y, -0.42f}, {pine.x, pine.y + 1.3f, -0.42f}, {pine.x - 0.35f, pine.y, -0.42f}},
            Rgb(0x3F6B3C));
    }
    Model exit = Standing("CaveExit", std::move(frame), 0.8f);
    exit.Add("Glow", Glow, light);
    exit.Add("Light", {.name = "light", .shines = true, .blends = true}, Pool(6, PaleGold, 0.6f).Place({0, 0, 1}));
    return exit;
}

// A lantern that miners left on a pole.
Model MinersLamp() {
    Solid pole = Box({0, -0.2f, 0}, {0.12f, 2.3f, 0.12f}, Beam, {0, 0, 4})
                     .Add(Box({0.2f, 1.95f, 0}, {0.6f, 0.08f, 0.08f}, Beam));
    pole.Add(Turned({{0, 0.36f}, {0.17f, 0.3f}, {0.15f, 0.28f}}, 6, Iron).Place({0.42f, 1.5f, 0}))
        .Add(Turned({{0.16f, -0.04f}, {0.16f, 0.03f}, {0, 0.03f}}, 6, Iron).Place({0.42f, 1.5f, 0}));
    // The flame fills the gap between the base, which ends at 0.03, and the edge of the roof at
    // 0.28. The three share one place and have to move together.
    Solid flame = Turned({{0.11f, 0.03f}, {0.13f, 0.28f}, {0, 0.28f}}, 6, PaleGold).Place({0.42f, 1.5f, 0});
    return Shining("MinersLamp", std::move(pole), std::move(flame), 5, Orange);
}

}

std::vector<Model> MakeCavern() {
    std::vector<Model> cavern;
    cavern.push_back(Crystals("BlueCrystals", DeepBlue, Rgb(0xA8E8FF)));
    cavern.push_back(Crystals("VioletCrystals", DeepViolet, Rgb(0xF0B0FF)));
    // Makers without arguments fit into this list; Crystals needs a name and two colours and is
    // called by itself.
    for (auto make : {GlowCaps, CavePillar, Stalagmites, CaveMouth, CaveExit, MinersLamp}) cavern.push_back(make());
    return cavern;
}

}
