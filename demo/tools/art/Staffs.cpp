/*
 * Builds the solids of four wands and four staffs from rods, turned profiles, tubes, collars and
 * gems, and hands them out as HeldItems. MakeWands and MakeStaffs call one builder for each item.
 * A builder starts from WandHandle or Shaft, which settle the height where the wood ends, and adds
 * its head piece by piece. The y axis runs along the wood, and all heights count from an origin
 * that lies on it, so a change to the wood's length means moving the heads too.
 */
#include "demo/tools/art/Forge.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"

// What casts spells: the wands of clerics and the staffs of wizards.
namespace engine::art {

using namespace palette;
using namespace forge;

namespace {

// Bends a rod into an arc in the plane z = 0. Angles count from the top: 0 gives the point (0, y +
// radius), and 90 gives (radius, y).
Solid Circle(float y, float radius, float thickness, Color color, float from = 0, float to = 360) {
    constexpr int Steps = 12;
    std::vector<Knot> knots;
    // Thirteen knots make twelve pieces, 30 degrees each in a full turn. The <= puts the last knot
    // back on the first and so closes the ring.
    for (int i = 0; i <= Steps; i++) {
        float angle = Lerp(from, to, static_cast<float>(i) / Steps) * DegreesToRadians;
        knots.push_back({{radius * std::sin(angle), y + radius * std::cos(angle), 0}, thickness});
    }
    return Rod(knots, color, 5);
}

// Turns copies of a part about the y axis in equal steps, from `first` degrees on: four copies
// stand at 0, 90, 180 and 270.
Solid Around(int count, const Solid& part, float first = 0) {
    Solid all;
    for (int i = 0; i < count; i++) {
        // Place changes the solid it is called on, so every turn needs a fresh copy of the part.
        all.Add(Solid(part).Place({}, {0, first + 360 * static_cast<float>(i) / static_cast<float>(count), 0}));
    }
    return all;
}

// The wood ends at 0.26. Each wand sets a collar between 0.26 and 0.275, over the joint of wood
// and head.
Solid WandHandle(Color wood, Color metal) {
    return Turned({{0, -0.16f}, {0.018f, -0.145f}, {0.015f, 0}, {0.019f, 0.24f}, {0.015f, 0.26f}}, 6, wood)
        .Add(Collar(0.07f, 0.03f, 0.024f, metal, 6))
        .Add(Gem({0, -0.165f, 0}, {0.024f, 0.03f, 0.024f}, metal));
}

Solid RecruitWand() {
    return WandHandle(Wood, DullIron)
        .Add(Turned({{0.016f, 0.24f}, {0.042f, 0.29f}, {0.05f, 0.34f}, {0.034f, 0.385f}, {0, 0.4f}}, 7, DarkWood))
        .Add(Collar(0.27f, 0.03f, 0.036f, DullIron, 7));
}

Solid GuardWand() {
    // Ring and gem share their centre at 0.37. The ring's lowest point is at 0.37 - 0.085 = 0.285,
    // just above the collar's place.
    return WandHandle(DarkWood, Brass)
        .Add(Collar(0.26f, 0.04f, 0.034f, Brass, 7))
        .Add(Circle(0.37f, 0.085f, 0.015f, Brass))
        .Add(Gem({0, 0.37f, 0}, {0.04f, 0.056f, 0.04f}, Glowing(Sky, 0.4f)));
}

Solid CaptainWand() {
    // Bows out from 0.02 to 0.1 and back to 0.075, so that four of them close like a cage around
    // the gem at 0.42.
    Solid petal = Rod(
        {{{0.02f, 0.27f, 0}, 0.02f}, {{0.085f, 0.35f, 0}, 0.022f}, {{0.1f, 0.43f, 0}, 0.016f}, {{0.075f, 0.53f, 0}, 0}},
        BrightGold, 5);
    return WandHandle(Parchment, BrightGold)
        .Add(Collar(0.265f, 0.05f, 0.036f, BrightGold))
        .Add(Around(4, petal))
        .Add(Gem({0, 0.42f, 0}, {0.058f, 0.085f, 0.058f}, Glowing(Blue, 0.45f)));
}

// A flower that opened around a flame, and keeps it.
Solid Lanternbloom() {
    const Color flame = Glowing(Rgb(0xFFF2C0)), rose = Glowing(Rgb(0xFF90AC), 0.85f), blush = Glowing(Rgb(0xFFDAC4));
    // Broad in the middle, with a bent tip.
    auto petal = [](float open, float length, float width, Color low, Color high) {
        // Places are shares of the petal's own measures, above a foot at 0.28. For the outer
        // petals the broadest hoop stands 0.15 from the axis, at 0.28 + 0.24 * 0.55 = 0.412.
        auto hoop = [&](float out, float up, float half, Color color) {
            return Hoop{{open * out, 0.28f + length * up, 0}, {0.012f, half * width}, color};
        };
        return Tube({hoop(0.2f, 0, 0.35f, low),
                     hoop(0.75f, 0.25f, 0.9f, low),
                     hoop(1, 0.55f, 1, high),
                     hoop(1.08f, 0.8f, 0.6f, high),
                     {{open * 1.35f, 0.28f + length, 0}, {0, 0}, high}},
                    6);
    };
    Solid leaf = Rod({{{0.015f, 0.19f, 0}, 0.012f}, {{0.07f, 0.23f, 0}, 0.02f}, {{0.14f, 0.2f, 0}, 0}},
                     Metal(Rgb(0x6FA878)), 4, 1.6f);
    // Five petals stand 72 degrees apart, so a start at 36 puts the inner ones into the gaps of
    // the outer. They are slimmer and taller, with tips at 0.6 against 0.52.
    return WandHandle(Parchment, BrightGold)
        .Add(Collar(0.275f, 0.05f, 0.034f, BrightGold))
        .Add(Around(5, petal(0.15f, 0.24f, 0.085f, rose, blush)))
        .Add(Around(5, petal(0.085f, 0.32f, 0.06f, blush, flame), 36))
        .Add(Around(3, leaf))
        .Add(Gem({0, 0.45f, 0}, {0.052f, 0.1f, 0.052f}, flame, 8));
}

// Reaches from -0.98 to 0.62. The first hoop has no size and closes the foot, and small shifts in
// x keep the wood from being dead straight. Each staff covers the upper end with a collar.
Solid Shaft(Color wood, Color metal) {
    return Tube({{{0, -0.98f, 0}, {0, 0}, metal},
                 {{0, -0.96f, 0}, {0.022f, 0.022f}, metal},
                 {{0, -0.86f, 0}, {0.024f, 0.024f}, wood},
                 {{0.01f, -0.3f, 0}, {0.022f, 0.022f}, wood},
                 {{-0.006f, 0.2f, 0}, {0.024f, 0.024f}, wood},
                 {{0, 0.62f, 0}, {0.026f, 0.026f}, wood}},
                7);
}

Solid RecruitStaff() {
    return Shaft(Wood, DarkWood)
        .Add(Rod({{{0, 0.58f, 0}, 0.028f},
                  {{0.035f, 0.68f, 0}, 0.036f},
                  {{-0.01f, 0.77f, 0}, 0.045f},
                  {{-0.05f, 0.84f, 0}, 0.03f},
                  {{-0.04f, 0.9f, 0}, 0}},
                 Wood))
        .Add(Rod({{{0.02f, 0.67f, 0}, 0.022f}, {{0.09f, 0.75f, 0}, 0.018f}, {{0.1f, 0.83f, 0}, 0}}, DarkWood, 5))
        .Add(Collar(0.56f, 0.05f, 0.034f, DarkLeather, 7));
}

// A hook of wood around a crystal.
Solid GuardStaff() {
    std::vector<Knot> hook;
    for (int i = 0; i <= 8; i++) {
        // Nine knots from -90 to 174 degrees: the hook leaves the shaft at the bottom of its
        // circle, climbs on the side of positive x and comes down on the other. It thins evenly to
        // nothing, with 0.017 left halfway.
        float angle = (-90 + static_cast<float>(i) * 33) * DegreesToRadians;
        hook.push_back(
            {{0.13f * std::cos(angle), 0.8f + 0.13f * std::sin(angle), 0}, 0.034f * (1 - static_cast<float>(i) / 8)});
    }
    return Shaft(DarkWood, Brass)
        .Add(Rod(hook, DarkWood))
        .Add(Collar(0.62f, 0.07f, 0.037f, Brass, 7))
        .Add(Gem({0, 0.81f, 0}, {0.062f, 0.09f, 0.062f}, Glowing(Orange, 0.4f)));
}

Solid CaptainStaff() {
    Solid staff = Shaft(DeepBlue, BrightGold);
    staff.Add(Collar(0.62f, 0.09f, 0.04f, BrightGold)).Add(Collar(0.3f, 0.04f, 0.032f, BrightGold, 7));
    // A moon on its back, with wings below.
    staff.Add(Rods({{{0, 0.68f, 0}, 0.034f},
                    {{0.1f, 0.71f, 0}, 0.034f},
                    {{0.165f, 0.8f, 0}, 0.028f},
                    {{0.165f, 0.9f, 0}, 0.018f},
                    {{0.12f, 1.0f, 0}, 0}},
                   BrightGold, 6, 0.7f));
    staff.Add(
        Rods({{{0.02f, 0.64f, 0}, 0.022f}, {{0.1f, 0.62f, 0}, 0.02f}, {{0.19f, 0.68f, 0}, 0}}, BrightGold, 5, 0.7f));
    return staff.Add(Gem({0, 0.86f, 0}, {0.07f, 0.11f, 0.07f}, Glowing(Blue, 0.5f)));
}

// Where lightning struck sand, and stayed.
Solid Thunderglass() {
    const Color glass = Glowing(Rgb(0x56A8FF), 0.8f), bolt = Glowing(Rgb(0xE4F6FF)), metal = Metal(Rgb(0x54607A));
    Solid staff = Shaft(Rgb(0x2E3648), metal);
    staff.Add(Collar(0.6f, 0.1f, 0.042f, metal)).Add(Collar(0.25f, 0.04f, 0.032f, glass, 7));
    // A crystal pointed at both ends and widest at 0.3 of its length. It is built upright at the
    // origin, so the tilt swings it about its foot before it moves there.
    auto shard = [&](Vector3 foot, Vector3 tilt, float width, float length) {
        return Turned({{0, 0}, {width, length * 0.3f}, {width * 0.8f, length * 0.6f}, {0, length}}, 5, glass)
            .Facet()
            .Place(foot, tilt);
    };
    staff.Add(Around(3, shard({0.03f, 0.66f, 0}, {0, 0, -34}, 0.04f, 0.3f)));
    // Starting at 60 puts these low shards midway between the three taller ones, which stand 120
    // degrees apart.
    staff.Add(Around(3, shard({0.04f, 0.64f, 0}, {0, 0, -72}, 0.028f, 0.17f), 60));
    staff.Add(shard({0, 0.7f, 0}, {}, 0.058f, 0.48f));
    staff.Add(Around(3, Turned({{0, 0.68f}, {0.016f, 0.85f}, {0, 1.1f}}, 4, bolt).Place({0.042f, 0, 0})));
    // It still runs around them.
    std::vector<Knot> spark;
    for (int i = 0; i <= 9; i++) {
        // Nine steps of 80 degrees make two full turns while the height climbs from 0.7 to 1.006.
        // The radius jumps between 0.1 and 0.15 at each knot, which gives the zigzag, and both
        // ends taper to nothing.
        float angle = 80 * static_cast<float>(i) * DegreesToRadians, radius = i % 2 == 0 ? 0.1f : 0.15f;
        spark.push_back({{radius * std::cos(angle), 0.7f + 0.034f * static_cast<float>(i), radius * std::sin(angle)},
                         i == 0 || i == 9 ? 0 : 0.009f});
    }
    return staff.Add(Rod(spark, bolt, 3));
}

}

std::vector<HeldItem> MakeWands() {
    // GuardWand names its fields to reach `turn` past those it leaves at their defaults. C++
    // allows no mix of named and plain values within one pair of braces.
    return {{"RecruitWand", RecruitWand()},
            {.name = "GuardWand", .solid = GuardWand(), .turn = 45},
            {"CaptainWand", CaptainWand()},
            {"Lanternbloom", Lanternbloom(), "#FFB08CA0", 0.3f, 0.6f}};
}

std::vector<HeldItem> MakeStaffs() {
    return {{"RecruitStaff", RecruitStaff()},
            {.name = "GuardStaff", .solid = GuardStaff(), .turn = 45},
            {.name = "CaptainStaff", .solid = CaptainStaff(), .turn = 45},
            {"Thunderglass", Thunderglass(), "#4C9CFFA0", 0.65f, 1.15f}};
}

}
