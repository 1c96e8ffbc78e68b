#pragma once

#include <vector>

#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Solid.h"
#include "demo/tools/art/Surfaces.h"

// What weapons and shields are put together from. They are made upright, with their edge to the right (+x), and are
// thin along z.
namespace engine::art::forge {

using surfaces::Glowing;
using surfaces::Metal;

constexpr Color DarkIron = Metal(palette::Rgb(0x39404C));
constexpr Color DullIron = Metal(palette::Rgb(0x6C7684));
constexpr Color SteelGrey = Metal(palette::Rgb(0x96A2B0));
constexpr Color BrightSteel = Metal(palette::Rgb(0xC4CED8));
constexpr Color Brass = Metal(palette::Rgb(0xB98A42));
constexpr Color BrightGold = Metal(palette::Gold);

// Where a blade's sides are at a height, and half the width of what runs down its middle.
struct Cut {
    float y;
    float left;
    float right;
    float core = 0;
};
struct Steel {
    Color edge;
    Color flat;
    Color core;
    // In the middle.
    float thickness = 0.03f;
    // The share of its width that is ground to an edge, on each side.
    float bevel = 0.3f;
};
Solid Blade(const std::vector<Cut>& cuts, const Steel& steel);
// Two-edged: height, half the width, and half that of the core.
Solid EvenBlade(const std::vector<Vector3>& cuts, const Steel& steel);

struct Knot {
    Vector3 at;
    float radius;
};
// A rod through points, with a point where it is 0 thick. Its cross-section is `flatness` times as wide along z.
Solid Rod(const std::vector<Knot>& knots, Color color, int sides = 6, float flatness = 1);
// The same twice, to the left and to the right.
Solid Rods(std::vector<Knot> knots, Color color, int sides = 6, float flatness = 1);

// A plate around a middle that every point of its outline can be seen from, highest there.
Solid Plate(Vector2 middle, const std::vector<Vector2>& outline, float depth, Color color, Color rim);
// The outline of a star, or of a part of one between two angles, in degrees.
std::vector<Vector2> Rays(int count, float inner, float outer, float from = 0, float to = 360);

// Strips of leather around a handle.
Solid Grip(float from, float to, float radius, Color leather, Color gap, int strips = 3);
// Round all over, and cut.
Solid Gem(Vector3 center, Vector3 size, Color color, int sides = 6);
// A band around the y axis.
Solid Collar(float y, float height, float radius, Color color, int sides = 8);

Solid Mirrored(Solid solid);

}
