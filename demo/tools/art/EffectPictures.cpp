#include "demo/tools/art/EffectPictures.h"

#include <cmath>

#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

constexpr int EffectPixels = 128;
// From the middle to the edge.
constexpr float Reach = 64;

Color Thin(float alpha) {
    return {1, 1, 1, alpha};
}

Drawing Blank() {
    return Drawing(EffectPixels, EffectPixels);
}

// A clear line, and light that fades to both sides of it.
Drawing Shining(const Shape& shape, float width) {
    return Blank().Glow(shape, Thin(0.55f), width).Fill(shape, White);
}

// With a soft dark edge, which shows it on light stone.
Drawing Marked(const Shape& shape) {
    return Blank().Glow(shape, {0.25f, 0.13f, 0, 0.6f}, 12).Fill(shape, White);
}

Shape SpiralArm() {
    std::vector<Vector2> course;
    for (int i = 0; i <= 8; ++i) {
        float share = static_cast<float>(i) / 8;
        float turn = share * 1.1f * Pi;
        course.push_back(Vector2{std::cos(turn), std::sin(turn)} * (8 + 42 * share));
    }
    return Stroke(course, 3);
}

// Two rings with a star and beads between them.
Shape MagicCircle() {
    Shape circle = Disc(0, 0, 56).Line(2.5f) | Disc(0, 0, 42).Line(1.5f);
    for (int half = 0; half < 2; ++half) {
        Shape triangle = Star(3, 42, 21).Line(1.5f);
        circle = circle | triangle.Turned(60.0f * static_cast<float>(half));
    }
    return circle | Disc(0, 49, 3).Around(12);
}

}

std::vector<EffectPicture> EffectPictures() {
    Shape chevron = Bar({-32, -34}, {0, 22}, 17) | Bar({32, -34}, {0, 22}, 17);
    return {{"Ring", Shining(Disc(0, 0, 50).Line(4), 12)},
            {"Mark", Marked(Disc(0, 0, 46).Line(7))},
            {"Chevron", Marked(chevron)},
            {"Sparkle", Blank().Glow(Disc(0, 0, 1), Thin(0.8f), 34).Fill(Star(4, Reach - 4, 9, 2), White)},
            {"MagicCircle", Shining(MagicCircle(), 6)},
            {"Spiral", Blank().Glow(Disc(0, 0, 1), Thin(0.8f), 40).Glow(SpiralArm().Around(3), White, 9)}};
}

}
