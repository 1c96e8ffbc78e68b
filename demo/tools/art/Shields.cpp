/*
 * Builds the shields as solids from an outline and a list of rings, and returns them as held
 * items. An Edge gives the outline at an angle; Arched draws it at each ring's share of full size
 * and joins neighbouring rings into bands. Where the rings start at the rim, Boards fills the
 * front and needs the same outline to fit; where they start at share 0, the front is closed
 * already. Bosses, emblems and gems are then added towards larger z, which is the front.
 */
#include <functional>

#include "demo/tools/art/Forge.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {

using namespace palette;
using namespace forge;

namespace {

// The edge, by the angle.
using Edge = std::function<Vector2(float)>;

// How much of the way to the edge, and how far forward.
struct Ring {
    // At 1 the ring lies on the edge, at 0 it shrinks to a point in the middle.
    float share;
    float rise;
};
// The colour of the piece that begins at a ring, on one of the sides.
using Coat = std::function<Color(size_t ring, int side)>;

// Each pair of neighbouring rings makes one band, so six rings give five, and coat is asked with
// the index of the band's first ring. Rings run from the front outward and then round to the back.
// This order turns the corners counter-clockwise as seen from the side that a band faces.
Solid Arched(const Edge& edge, const std::vector<Ring>& rings, int sides, const Coat& coat) {
    Solid shield;
    auto at = [&](const Ring& ring, int side) {
        Vector2 p = edge(2 * Pi * static_cast<float>(side) / static_cast<float>(sides)) * ring.share;
        return Vector3{p.x, p.y, ring.rise};
    };
    for (size_t i = 0; i + 1 < rings.size(); i++) {
        for (int side = 0; side < sides; side++) {
            std::vector<Vector3> corners{at(rings[i], side), at(rings[i + 1], side), at(rings[i + 1], side + 1),
                                         at(rings[i], side + 1)};
            // At share 0 both corners of that ring are the same point, so one is dropped and the
            // piece becomes a triangle. The comparison is exact, so the share has to be a plain 0.
            if (rings[i].share == 0) corners.erase(corners.begin());
            if (rings[i + 1].share == 0) corners.erase(corners.begin() + 2);
            shield.Face(corners, coat(i, side));
        }
    }
    return shield;
}

// Broad above, with a point below.
Edge Heater(float width, float above, float below) {
    return [=](float angle) {
        // Below the middle the sides draw in: at y = -0.5 the width is multiplied by 1 - 0.12 *
        // 0.25 = 0.97. At y = 0 the factor is 1, so the halves meet without a step.
        float x = std::cos(angle), y = std::sin(angle);
        return Vector2{x * width * (y < 0 ? 1 - 0.12f * y * y : 1), y * (y < 0 ? below : above)};
    };
}

Edge Round(float radius) {
    return [=](float angle) { return Vector2{std::cos(angle), std::sin(angle)} * radius; };
}

// Boards from the top to the bottom, in turn of two colours, arched a little. The rim covers their ends.
Solid Boards(const Edge& edge, int count, float rise, Color first, Color second) {
    constexpr float Covered = 0.87f;
    // Read at angle 0, so an edge has to be widest there. Covered equals the share of the ridge in
    // Rim; change both together.
    float width = edge(0).x * Covered;
    // Half the height at a distance from the middle.
    auto reach = [&](float x, float side) {
        // Turns x back into an angle: x = 0 gives a quarter turn, which is the top for side 1 and
        // the bottom for side -1. The clamp catches rounding at the outermost strips, where acos
        // could return NaN.
        return edge(side * std::acos(std::clamp(x / width, -1.0f, 1.0f))).y * Covered;
    };
    // The boards stand at the full rise in the middle and sink to 0.3 of it at the sides.
    auto at = [&](float x, float y) { return Vector3{x, y, rise * (1 - x * x / (width * width) * 0.7f)}; };
    Solid boards;
    // In two strips each, which follow the rim.
    for (int i = 0; i < 2 * count; i++) {
        // With 5 boards there are 10 strips, each a fifth of the half width. Strips 0 and 1 take
        // the first colour, 2 and 3 the second, so each pair reads as one board.
        float step = width / static_cast<float>(count), left = step * static_cast<float>(i) - width;
        float right = left + step;
        boards.Face({at(right, reach(right, 1)), at(left, reach(left, 1)), at(left, reach(left, -1)),
                     at(right, reach(right, -1))},
                    i / 2 % 2 == 0 ? first : second);
    }
    return boards;
}

// Without what it frames.
const std::vector<Ring> Rim{{0.85f, 0.03f}, {0.87f, 0.05f}, {1, 0.02f}, {0.97f, -0.012f}, {0, 0.02f}};

Solid Boss(float radius, Color color) {
    return Turned({{radius, 0}, {radius * 0.85f, radius * 0.45f}, {radius * 0.4f, radius * 0.75f}, {0, radius * 0.8f}},
                  8, color)
        .Place({}, {90, 0, 0});
}

Solid RecruitShield() {
    // Bands 0 to 2 are the visible metal of the rim; band 3 closes the back with leather.
    Solid shield = Arched(Round(0.23f), Rim, 14, [](size_t ring, int) { return ring < 3 ? DullIron : DarkLeather; });
    return shield.Add(Boards(Round(0.23f), 5, 0.045f, Wood, Lerp(Wood, DarkWood, 0.4f)))
        .Add(Boss(0.075f, DullIron).Place({0, 0, 0.035f}));
}

Solid OakShield() {
    // One edge serves both the rim and the boards, so a change of shape keeps them fitting.
    Edge edge = Heater(0.26f, 0.28f, 0.4f);
    Solid shield = Arched(edge, Rim, 18, [](size_t ring, int) { return ring < 3 ? Brass : DarkLeather; });
    shield.Add(Boards(edge, 5, 0.06f, Rgb(0x94602F), Rgb(0x764A28)));
    // The leaf of the tree that it was cut from.
    shield.Add(Plate({0, 0},
                     {{0, 0.18f},
                      {0.055f, 0.1f},
                      {0.078f, 0.01f},
                      {0.055f, -0.07f},
                      {0, -0.12f},
                      {-0.055f, -0.07f},
                      {-0.078f, 0.01f},
                      {-0.055f, 0.1f}},
                     0.03f, Metal(Leaf), Brass)
                   .Place({0, 0, 0.055f}));
    return shield.Add(
        Rod({{{0, 0, 0.06f}, 0.016f}, {{0, -0.13f, 0.065f}, 0.014f}, {{0.03f, -0.22f, 0.05f}, 0.01f}}, Brass, 5));
}

Solid CaptainShield() {
    constexpr int Sides = 24;
    Solid shield = Arched(Heater(0.29f, 0.31f, 0.48f),
                          {{0, 0.09f}, {0.84f, 0.035f}, {0.86f, 0.06f}, {1, 0.02f}, {0.97f, -0.012f}, {0, 0.05f}},
                          Sides, [](size_t ring, int side) {
                              // Six sides make a quarter. Sides 0 to 5 and 12 to 17 are blue, the
                              // others pale, so equal colours lie across from each other.
                              bool isQuarter = side / (Sides / 4) % 2 == 0;
                              return ring < 1 ? (isQuarter ? Metal(Blue) : Cloud) : ring < 4 ? BrightGold : DarkLeather;
                          });
    // A bird with open wings.
    for (int feather = 0; feather < 3; feather++) {
        // Each further feather ends higher and closer to the middle: the tips go from (0.2, 0.07)
        // to (0.14, 0.18).
        auto step = static_cast<float>(feather);
        shield.Add(Rods({{{0.02f, 0.01f, 0.1f}, 0.022f},
                         {{0.09f, 0.035f + 0.03f * step, 0.09f}, 0.024f},
                         {{0.2f - 0.03f * step, 0.07f + 0.055f * step, 0.06f}, 0}},
                        BrightGold, 5, 0.7f));
    }
    shield.Add(
        Rod({{{0, 0.04f, 0.1f}, 0.03f}, {{0, -0.06f, 0.1f}, 0.036f}, {{0, -0.24f, 0.07f}, 0}}, BrightGold, 5, 0.6f));
    return shield.Add(Gem({0, 0.035f, 0.11f}, {0.038f, 0.046f, 0.03f}, Glowing(Blue, 0.5f)));
}

// The sun rises in its middle, and its rays reach over the rim.
Solid Dawnwall() {
    constexpr int Sides = 24;
    const Color glow = Glowing(Rgb(0xFFEDB8)), shine = Glowing(Rgb(0xFFD070), 0.7f);
    Edge body = Heater(0.29f, 0.3f, 0.52f);
    Solid shield = Arched(body, {{0, 0.1f}, {0.84f, 0.04f}, {0.86f, 0.065f}, {1, 0.02f}, {0.97f, -0.012f}, {0, 0.05f}},
                          Sides, [&](size_t ring, int side) {
                              // Band 0 is the front, bands 1 to 3 the golden rim and band 4 the
                              // back.
                              if (ring > 0) return ring < 4 ? BrightGold : DarkLeather;
                              // Sides are counted from the right through the top, so the second
                              // half is the lower one. The upper half alternates two colours as
                              // sunbeams.
                              if (side >= Sides / 2) return Metal(DarkRed);
                              return side % 2 == 0 ? Metal(Rgb(0xE8C67A)) : Metal(Rgb(0xC9772E));
                          });
    for (int ray = 0; ray < 7; ray++) {
        // Seven rays from 15 to 165 degrees, evenly over the upper half. The odd ones are longer,
        // among them the middle one at 90.
        float angle = 15 + 25 * static_cast<float>(ray), length = ray % 2 == 0 ? 0.1f : 0.16f;
        // The foot sits a little inside the edge, so that the ray grows out of the rim. The rod is
        // built pointing up, which is why its turn is angle - 90.
        Vector2 foot = body(angle * DegreesToRadians) * 0.94f;
        shield.Add(Rod({{{0, 0, 0}, 0.036f}, {{0, length, 0}, 0}}, ray % 2 == 0 ? BrightGold : shine, 4, 0.5f)
                       .Place({foot.x, foot.y, 0.03f}, {0, 0, angle - 90}));
    }
    shield.Add(Rods({{{0, -0.012f, 0.1f}, 0.026f}, {{0.15f, -0.012f, 0.085f}, 0.024f}, {{0.25f, 0, 0.055f}, 0.016f}},
                    BrightGold, 5));
    shield.Add(Plate({0, 0.02f}, Rays(7, 0.1f, 0.2f, 0, 180), 0.03f, BrightGold, shine).Place({0, 0, 0.09f}));
    shield.Add(Gem({0, 0.02f, 0.1f}, {0.078f, 0.078f, 0.045f}, glow, 8));
    return shield.Add(Rod({{{0, -0.05f, 0.1f}, 0.03f}, {{0, -0.34f, 0.07f}, 0}}, BrightGold, 5, 0.6f));
}

}

std::vector<HeldItem> MakeShields() {
    std::vector<HeldItem> shields{{"RecruitShield", RecruitShield()},
                                  {"OakShield", OakShield()},
                                  {"CaptainShield", CaptainShield()},
                                  {"Dawnwall", Dawnwall(), "#FFB840A0", -0.3f, 0.3f}};
    // Set in one place for the whole list, so a new shield needs no flag of its own.
    for (HeldItem& shield : shields) shield.isOnArm = true;
    return shields;
}

}
