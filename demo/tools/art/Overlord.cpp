#include "demo/tools/art/HeroMotions.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Tailor.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {

using namespace palette;

Model MakeOverlord() {
    Figure figure(
        {.height = 1.75f, .shoulders = 1.4f, .hips = 1.2f, .girth = 1.35f, .arms = 1.2f, .legs = 0.92f, .head = 1.1f});
    Tailor tailor(figure, false);
    const auto& at = figure.at;
    const Color hide = Rgb(0x8C3A3A), dark = Rgb(0x33303D), plate = Rgb(0x4B4757), horn = Rgb(0xD8C7A2);
    Model model("Overlord");
    model.bones = figure.bones;
    auto add = [&](Solid solid) { model.Add("body", {"hide"}, std::move(solid)); };
    add(tailor.Trunk({{0.3f, 0.01f, hide}, {1.02f}}));
    add(tailor.Sleeves({{-0.25f, 0.01f, hide}, {2}}));
    add(tailor.Sleeves({{1.05f, 0.026f, Gold}, {1.14f, 0.022f, plate, 0.014f}, {1.78f, 0.042f, Gold}, {1.88f}}));
    add(tailor.Trousers({{0.3f, 0.012f, dark}, {1, 0.032f, Gold}, {1.08f, 0.027f, plate, 0.012f}, {1.95f}}));
    add(tailor.Skirt({{0.02f, 0.02f, dark, 0.05f}, {0.4f, 0.076f, Gold}, {0.43f}}));
    add(tailor.Trunk({{0.34f, 0.034f, Gold}, {0.38f, 0.03f, plate}, {0.5f, 0.034f, Gold}, {0.53f}}));
    add(tailor.Gloves(hide, 0.008f));
    add(tailor.Shoes(plate, 0.016f));
    add(tailor.Cloak(0.8f, 150, 0.25f, Rgb(0x4C1A24), dark, DarkRed));
    // The plates on his shoulders carry spikes.
    Solid shoulder = Turned({{0, 0.2f},
                             {0.13f, 0.165f},
                             {0.22f, 0.06f},
                             {0.235f, -0.04f},
                             {0.25f, -0.04f},
                             {0.24f, -0.09f},
                             {0.15f, -0.08f}},
                            10, plate);
    for (Vector3 spike : {Vector3{0, 0, 0}, Vector3{0, 0, -52}, Vector3{48, 0, -22}, Vector3{-48, 0, -22}}) {
        shoulder.Add(Turned({{0.045f, 0.15f}, {0, 0.34f}}, 6, horn).Place({}, spike));
    }
    shoulder.Place(at[UpperArm] + Vector3{0.02f, 0.02f, 0}, {0, 0, -24}, Vector3{1, 1, 1} * 0.66f);
    add(Solid(shoulder).Bind(UpperArm));
    add(shoulder.Place({}, {}, {-1, 1, 1}).Bind(UpperArm + Left));

    add(HeldGreatSword().Place(at[Weapon], {0, 0, Figure::ArmAngle}, {1.3f, 1.3f, 1}).Bind(Weapon));

    Clay face = tailor.Face(hide);
    auto put = [&](float x, float y, float z) { return tailor.Skull() + Vector3{x, y, z} * tailor.Size(); };
    float size = tailor.Size();
    face.On(Head, hide)
        .Add(Limb(put(-0.06f, 0.045f, 0.095f), 0.03f * size, put(0.06f, 0.045f, 0.095f), 0.03f * size), 0.03f);
    face.Add(Ball(put(0, -0.075f, 0.05f), Vector3{0.085f, 0.06f, 0.075f} * size), 0.04f);
    model.Add("face", {"hide"}, face.Mesh(0.03f));
    for (float x : {-1.0f, 1.0f}) {
        auto hoop = [&](float side, float y, float z, float radius, Color color) {
            return Hoop{put(x * side, y, z), {radius * size, radius * size}, color};
        };
        model.Add("face", {"hide"},
                  Tube({hoop(0.07f, 0.09f, 0, 0.034f, dark), hoop(0.14f, 0.13f, -0.01f, 0.034f, horn),
                        hoop(0.21f, 0.19f, 0, 0.026f, horn), hoop(0.225f, 0.28f, 0.03f, 0.016f, horn),
                        hoop(0.19f, 0.36f, 0.06f, 0, horn)},
                       7)
                      .Bind(Head));
        model.Add(
            "face", {"hide"},
            Tube({hoop(0.034f, -0.09f, 0.11f, 0.011f, horn), hoop(0.04f, -0.045f, 0.135f, 0, horn)}, 5).Bind(Head));
    }
    model.Shade(0.35f, 0.5f);
    Solid eyes;
    for (float x : {-1.0f, 1.0f}) {
        eyes.Add(
            face.Patch(put(x * 0.042f, 0.008f, 0.2f), {0, 0, 1}, Vector2{0.024f, 0.014f} * size, Ink, 0.004f, x * 16));
        eyes.Add(face.Patch(put(x * 0.042f, 0.007f, 0.2f), {0, 0, 1}, Vector2{0.018f, 0.009f} * size, Rgb(0xFFC23A),
                            0.009f, x * 16));
    }
    eyes.Add(face.Patch(put(0, -0.085f, 0.2f), {0, 0, 1}, Vector2{0.045f, 0.007f} * size, Ink, 0.004f, 0, -0.012f));
    model.Add("face", {"eye"}, eyes);
    // One sees them coming.
    constexpr float Slowness = 1.5f;
    model.clips = HeroMotions(figure, Arms::GreatSword, Slowness);
    model.Enlarge(1.7f);
    return model;
}

}
