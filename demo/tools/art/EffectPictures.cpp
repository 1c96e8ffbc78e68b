/*
 * Draws the pictures for particles on squares of 128 pixels, with the origin in the middle and one
 * unit to the pixel. Small functions return either a Shape, joined from simpler ones, or a
 * finished Drawing. A glow is mostly laid first and the shape filled over it, which leaves a soft
 * rim around a clear body. Fades that a single Glow cannot give come from many faint layers, which
 * add up where they overlap.
 */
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
    // Glow also covers the inside of the shape, so the fill has to follow it.
    return Blank().Glow(shape, Thin(0.55f), width).Fill(shape, White);
}

// With a soft dark edge, which shows it on light stone.
Drawing Marked(const Shape& shape) {
    return Blank().Glow(shape, {0.25f, 0.13f, 0, 0.6f}, 12).Fill(shape, White);
}

// One arm through nine points, which winds outwards by 198 degrees while its radius grows from 8
// to 50. The middle point, for example, lies at 99 degrees and radius 29. The caller repeats the
// arm around the centre.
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
        // With an inner radius of exactly half the outer one, the three inner corners lie on the
        // straight sides, so this star is a plain triangle. The second one, turned by 60 degrees,
        // makes it six-pointed.
        Shape triangle = Star(3, 42, 21).Line(1.5f);
        circle = circle | triangle.Turned(60.0f * static_cast<float>(half));
    }
    // Radius 49 is midway between the rings at 42 and 56.
    return circle | Disc(0, 49, 3).Around(12);
}

// What a blade leaves in the air, seen from above: forward is up. It fades inwards.
Drawing Slash() {
    constexpr int Veils = 12;
    Drawing drawing = Blank();
    for (int i = 0; i <= Veils; ++i) {
        float share = static_cast<float>(i) / Veils;
        // The hole moves up and grows, so the crescent gets thinner: at the top from 27 units to
        // 3.5. Below, the hole reaches past the disc, which leaves that side empty.
        Shape crescent = Disc(0, 0, 60) - Disc(0, Lerp(-17, -2.5f, share), Lerp(50, 59, share));
        // Twelve faint layers add up to about 0.75 just inside the bright rim, and to 0.11 where
        // only the widest one lies.
        drawing.Fill(crescent, Thin(i == Veils ? 1 : 0.11f));
    }
    return drawing;
}

// A line from the middle that bends, forks and becomes ever thinner.
Shape Crack(float reach, float bend) {
    // Pieces that follow one another have the same thickness where they meet, so the line has no
    // steps. With reach 50 and bend -7 it runs from the middle over (-7, 17) and (3.5, 33) to
    // (-2.8, 50).
    Vector2 knee{bend, reach * 0.34f}, second{-bend * 0.5f, reach * 0.66f};
    return Wedge({0, 0}, 7, knee, 5) | Wedge(knee, 5, second, 3.4f) | Wedge(second, 3.4f, {bend * 0.4f, reach}, 0.6f) |
           Wedge(knee, 3.4f, {bend * 2.6f, reach * 0.62f}, 0.6f) |
           Wedge(second, 2.6f, {-bend * 1.9f, reach * 0.9f}, 0.6f);
}

Shape Cracks() {
    constexpr float Reaches[] = {58, 38, 52, 44, 60, 36, 55, 42, 50};
    Shape all = Star(9, 15, 8);
    for (int i = 0; i < 9; ++i) {
        // Nine cracks stand 40 degrees apart, shifted by -7, 0 or 7 so that they look less even:
        // number 4 points to 160, number 5 to 207.
        float turn = 40.0f * static_cast<float>(i) + (i % 3 - 1) * 7.0f;
        all = all | Crack(Reaches[i], i % 2 ? 6.0f : -7.0f).Turned(turn);
    }
    return all;
}

Drawing FlyingArrow() {
    // It flies upwards. Head and feathers are filled after the shaft and cover it, and the notch
    // of the head at 43 lies below the shaft's end at 44, so they join.
    Shape shaft = Bar({0, -50}, {0, 44}, 5);
    Shape feathers = Polygon({{-10, -60}, {0, -48}, {10, -60}, {10, -42}, {0, -28}, {-10, -42}});
    return Blank()
        .Glow(shaft, Thin(0.35f), 9)
        .Fill(shaft, Rgb(0xC89A62))
        .Fill(feathers, Cloud)
        .Fill(Polygon({{-9, 38}, {0, 62}, {9, 38}, {0, 43}}), White);
}

Drawing FlyingKnife() {
    Shape blade = Polygon({{-9, -14}, {-9, 36}, {0, 60}, {9, 36}, {9, -14}});
    return Blank()
        .Glow(blade, Thin(0.45f), 10)
        .Fill(blade, {White, Steel})
        .Fill(Bar({-16, -16}, {16, -16}, 7) | Bar({0, -48}, {0, -16}, 8), Violet);
}

Shape FlameTongue() {
    return Polygon({{-6, 50}, {4, 24}, {18, 32}, {24, 0}, {18, -28}, {0, -40}, {-18, -28}, {-24, -4}, {-12, 16}}, 5);
}

Shape Scratches() {
    Shape one = Wedge({-6, 44}, 1, {0, 6}, 9) | Wedge({0, 6}, 9, {-4, -46}, 1);
    // The side scratches are moved before they are scaled, so their distance shrinks too, from 26
    // to 24.7.
    return (one | one.Moved(26, -4).Scaled(0.95f) | one.Moved(-26, -4).Scaled(0.95f)).Turned(-24);
}

// Clumps, darker below.
Drawing Puff() {
    // Joined before filling, so that one change of colour runs from the highest clump to the
    // lowest and no seams show.
    Shape clumps = Disc(-18, -6, 26) | Disc(18, -10, 24) | Disc(2, 16, 28);
    return Blank().Glow(clumps, Thin(0.35f), 14).Fill(clumps, {White, Rgb(0xB8B8C0)});
}

Shape Skull() {
    Shape holes = Disc(16, 2, 11).Twice() | Polygon({{0, -12}, {5, -22}, {-5, -22}}) | Bar({-7, -50}, {-7, -34}, 3) |
                  Bar({7, -50}, {7, -34}, 3);
    // The holes are cut from the joined head and jaw. They stay part of the outline, so a glow
    // around the skull also reaches into them.
    return (Oval(0, 8, 42, 38) | Rectangle(0, -32, 21, 16, 5)) - holes;
}

// Light that falls from above, and fades to its sides and towards the ground.
Drawing Beam() {
    constexpr int Veils = 40;
    Drawing drawing = Blank();
    for (int i = 0; i < Veils; ++i) {
        float share = static_cast<float>(i) / Veils;
        // The layers begin ever higher, the first at -60 and the last at 57, and get narrower. All
        // 40 overlap near the top, where they add up to about 0.7. They run on to 84, beyond the
        // picture, so the upper end is not seen.
        float end = Reach - 4 - 120 * (1 - share);
        drawing.Fill(Wedge({0, end}, Lerp(42, 6, share), {0, Reach + 20}, Lerp(16, 2, share)), Thin(0.03f));
    }
    return drawing;
}

// Light that breaks out from behind something: it fades outwards, and to the sides of each ray.
Drawing Rays() {
    constexpr int Veils = 40;
    Drawing drawing = Blank();
    for (int i = 1; i <= Veils; ++i) {
        float share = static_cast<float>(i) / Veils;
        Shape rays = Wedge({0, 0}, 1, {0, Reach}, 13).Around(6) | Wedge({0, 0}, 1, {0, 46}, 7).Around(6).Turned(21) |
                     Wedge({0, 0}, 1, {0, 56}, 3).Around(6).Turned(38);
        // The root makes the discs shrink fast at first: after a quarter of the layers the radius
        // is already down from 58 to 29. So most layers lie near the middle, where they reach
        // about 0.8. The narrow glow softens the sides of the rays.
        drawing.Glow(rays & Disc(0, 0, (Reach - 6) * (1 - std::sqrt(share))), Thin(0.04f), 5);
    }
    return drawing;
}

// From edge to edge: along a beam it goes on and on.
Shape Lightning() {
    const std::vector<Vector2> course{{-58, 9}, {-44, 26}, {-33, -8}, {-24, 2}, {-13, -27}, {-2, 6},
                                      {8, -5},  {20, 23},  {31, -14}, {40, -2}, {52, -22},  {2 * Reach - 58, 9}};
    // The last point is the first one moved by the width of the picture, and this bar is the last
    // stretch moved back by as much. The line thus leaves on the right at the height where it
    // enters on the left. Index 10 must remain the point before the last.
    Shape all = Bar({course[10].x - 2 * Reach, course[10].y}, course[0], 3);
    for (size_t i = 1; i < course.size(); ++i) all = all | Bar(course[i - 1], course[i], 3);
    return all;
}

Shape Letter() {
    return Bar({-26, 30}, {26, 30}, 13) | Bar({26, 30}, {-26, -30}, 13) | Bar({-26, -30}, {26, -30}, 13);
}

}

std::vector<EffectPicture> EffectPictures() {
    Shape chevron = Bar({-32, -34}, {0, 22}, 17) | Bar({32, -34}, {0, 22}, 17);
    Shape shard = Polygon({{0, 58}, {15, 12}, {9, -50}, {-9, -44}, {-15, 6}});
    // Lightning alone is marked as repeating. The flame is painted from thin at its tip to full
    // white below. Sparkle and Spiral use a disc of radius 1 merely as the source of a wide round
    // glow, and the arms of the spiral are a glow without a fill, which keeps them soft.
    return {{"Slash", Slash()},
            {"Cracks", Blank().Glow(Cracks(), Thin(0.3f), 5).Fill(Cracks(), White)},
            {"Arrow", FlyingArrow()},
            {"Knife", FlyingKnife()},
            {"Flame", Blank().Glow(FlameTongue(), Thin(0.5f), 16).Fill(FlameTongue(), {Thin(0.75f), White})},
            {"Shard", Blank().Glow(shard, Thin(0.4f), 10).Fill(shard, {White, Rgb(0xB4C8DC)})},
            {"Scratches", Shining(Scratches(), 8)},
            {"Puff", Puff()},
            {"Skull", Blank().Glow(Skull(), Thin(0.4f), 12).Fill(Skull(), White)},
            {"Zed", Marked(Letter())},
            {"Beam", Beam()},
            {"Lightning", Blank().Glow(Lightning(), Thin(0.5f), 16).Fill(Lightning(), White), true},
            {"Star", Marked(Star(5, 50, 22, 3))},
            {"Ring", Shining(Disc(0, 0, 50).Line(4), 12)},
            {"Rays", Rays()},
            {"Mark", Marked(Disc(0, 0, 46).Line(7))},
            {"Chevron", Marked(chevron)},
            {"Sparkle", Blank().Glow(Disc(0, 0, 1), Thin(0.8f), 34).Fill(Star(4, Reach - 4, 9, 2), White)},
            {"MagicCircle", Shining(MagicCircle(), 6)},
            {"Spiral", Blank().Glow(Disc(0, 0, 1), Thin(0.8f), 40).Glow(SpiralArm().Around(3), White, 9)}};
}

}
