/*
 * Builds pieces that villagers are made of: a resting pose, a shawl, round shoulders and details
 * of the face. They take their places from the Hero. The shawl and the details come back as loose
 * meshes, which the caller has to put on or add, while RoundShoulders dresses the hero itself. Sit
 * comes after all clothes, as it turns hero and hair into the finished model.
 */
#include "demo/tools/art/VillagerParts.h"

#include <array>

#include "demo/tools/art/Motion.h"

namespace engine::art {
namespace {

constexpr float Grain = 0.55f;

// A thin rod.
Solid Bar(Vector3 from, Vector3 to, Color color) {
    // Two directions across the rod span its square section. It must not run straight up, or the
    // cross product would be zero and give no direction.
    Vector3 way = to - from, aside = Cross(way, {0, 1, 0}).Normalized() * 0.002f;
    Vector3 up = Cross(aside, way).Normalized() * 0.002f;
    Solid bar;
    std::array<Vector3, 4> around{aside, up, -aside, -up};
    for (size_t i = 0; i < 4; ++i) {
        Vector3 a = around[i], b = around[(i + 1) % 4];
        bar.Face({from + a, from + b, to + b, to + a}, color);
        // The same side again in reverse order, so that it shows from both directions. The ends
        // stay open.
        bar.Face({from + a, to + a, to + b, from + b}, color);
    }
    return bar;
}

}

Model Sit(const Hero& hero, const Clay& hair, const Pose& pose) {
    Model model = hero.FinishOne(hair, Grain);
    // A single key at time 0 holds the pose still.
    model.clips = {Motion("PORTRAIT", 1, true).Key(0, pose).Play(hero.figure)};
    return model;
}

Pose AtEase() {
    Pose pose;
    pose.hands[0] = {{0.25f, -0.5f, 0.06f}};
    pose.hands[Left] = {{-0.25f, -0.5f, 0.06f}};
    return pose;
}

Solid Shawl(const Hero& hero, Color color, Color hem) {
    auto hoop = [&](float y, float radius, Color color) { return Hoop{{0, y, 0}, {radius, radius * 0.74f}, color}; };
    // The last two hoops turn up and inward below the hem, which gives the edge some thickness.
    // Hoops are 0.74 as deep as wide, to follow the shoulders.
    Solid shawl = Tube({hoop(0.01f, 0.05f, color), hoop(0.005f, 0.085f, color), hoop(-0.02f, 0.15f, color),
                        hoop(-0.055f, 0.215f, color), hoop(-0.18f, 0.258f, hem), hoop(-0.205f, 0.264f, color),
                        hoop(-0.185f, 0.15f, color)},
                       24);
    return shawl.Place(hero.At(Neck));
}

Solid Wrinkles(const Hero& hero, Color color) {
    Clay face = hero.tailor.Face(Bare);
    Solid lines;
    float size = hero.tailor.Size();
    for (float side : {-1.0f, 1.0f}) {
        auto line = [&](float x, float y, float length, float roll, float bend = 0) {
            // Mirrors the roll along with the place, and scales lines with the figure.
            lines.Add(face.Patch(hero.Head(side * x, y, 0.15f), {0, 0, 1}, Vector2{length, 0.0016f} * size, color,
                                 0.002f, side * roll, bend * size));
        };
        line(0.07f, 0.004f, 0.007f, 20);
        line(0.07f, -0.006f, 0.007f, -10);
        line(0.04f, -0.026f, 0.013f, 4, 0.003f);
        line(0.036f, -0.058f, 0.014f, -62, 0.003f);
    }
    return lines;
}

Solid Moustache(const Hero& hero, float length, float thickness) {
    Clay hair;
    hair.On(FigureBone::Head, Bare);
    float size = hero.tailor.Size();
    for (float side : {-1.0f, 1.0f}) {
        // Two tapering limbs a side meet at 60 percent of the length: for 0.062 the bend lies at
        // 0.037. The clay is already on the head bone, so callers need no Bind.
        Vector3 middle = hero.Head(side * 0.008f, -0.055f, 0.111f),
                bend = hero.Head(side * length * 0.6f, -0.06f, 0.1f);
        hair.Add(Limb(middle, thickness * size, bend, 0.8f * thickness * size), 0.004f);
        hair.Add(Limb(bend, 0.8f * thickness * size, hero.Head(side * length, -0.078f, 0.088f), 0.003f), 0.006f);
    }
    return hair.Mesh(0.0075f);
}

Solid Glasses(const Hero& hero, Color color) {
    Solid glasses = Bar(hero.Head(-0.013f, 0.002f, 0.126f), hero.Head(0.013f, 0.002f, 0.126f), color);
    for (float side : {-1.0f, 1.0f}) {
        // The outline ends where it began and so makes a closed ring. Turned lies flat, hence the
        // 90 degrees to stand it up before the eye.
        Solid rim = Turned({{0.033f, 0}, {0.036f, 0.002f}, {0.038f, 0}, {0.036f, -0.002f}, {0.033f, 0}}, 24, color);
        glasses.Add(rim.Place(hero.Head(side * 0.043f, -0.004f, 0.121f), {90, side * 14, 0}));
        glasses.Add(Bar(hero.Head(side * 0.073f, 0, 0.112f), hero.Head(side * 0.1f, 0.006f, 0.01f), color));
    }
    return glasses;
}

void RoundShoulders(Hero& hero, Color color) {
    Solid shoulder =
        Turned({{0, 0.07f}, {0.045f, 0.062f}, {0.08f, 0.028f}, {0.088f, -0.015f}, {0.06f, -0.08f}}, 16, color);
    hero.WearPair(shoulder.Place(hero.At(UpperArm, {0.012f, 0.012f, 0}), {0, 0, -40}), UpperArm);
}

}
