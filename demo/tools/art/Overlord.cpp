/*
 * Builds the three bosses from one recipe that differs in colours and in two optional features.
 * MakeLord dresses a figure in layers, models the face in clay, shades what is there, and then
 * adds the parts that shall stay bright. Motions come near the end, and the enlargement last,
 * since it has to reach them too. The functions at the bottom just fill in a Lord.
 */
#include <cmath>
#include <optional>

#include "demo/tools/art/HeroMotions.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Tailor.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {

using namespace palette;

namespace {

// MakeLord unpacks the fields by position, so a new or moved field must be changed there as well.
// The designated initializers below also have to keep this order.
struct Lord {
    std::string name;
    Color hide;
    Color dark;
    Color plate;
    Color trim;
    Color horn;
    Color cloak;
    Color hem;
    Color iris;
    // The sword's steel is multiplied by it.
    Color blade = White;
    // These shine by themselves. A crown of ice stands in for the horns.
    std::optional<Color> crown = {};
    std::optional<Color> cracks = {};
};

// Nine splinters stand 40 degrees apart, tall and short by turns. As nine is odd, the first and
// the last are both tall and stand side by side. A height of 0.27 gives short ones of about 0.167.
Solid IceCrown(float height, Color low, Color high) {
    Solid crown;
    constexpr int Count = 9;
    for (int i = 0; i < Count; ++i) {
        float angle = 360 * static_cast<float>(i) / Count, tall = height * (i % 2 == 0 ? 1.0f : 0.62f);
        Solid splinter = Turned({{0, 0}, {0.024f, 0.03f}, {0.019f, 0.4f * tall}, {0, tall}}, 5, White);
        // Coloured while it still stands upright at the origin, where its height runs from 0 to
        // tall.
        splinter.Gradient(0, low, tall, high).Facet();
        // The order matters: it leans about its own foot, then moves out to the ring, then turns
        // around the middle. Turned first, all would move out in the same direction.
        crown.Add(splinter.Place({}, {16, 0, 0}).Place({0, 0, 0.125f}).Place({}, {0, angle, 0}));
    }
    return crown;
}

// Through the chest and the back.
Solid Cracks(const Tailor& tailor, Color color) {
    // Each place is a height on the trunk and an angle in degrees from the middle of that side.
    // The side branches start at a place of another branch, such as 0.63 and 7, so moving one
    // means moving both.
    const std::vector<Vector2> branches[] = {{{0.55f, -8}, {0.63f, 7}, {0.7f, -5}, {0.79f, 8}, {0.92f, 2}},
                                             {{0.63f, 7}, {0.66f, 24}, {0.73f, 31}, {0.75f, 50}},
                                             {{0.7f, -5}, {0.74f, -22}, {0.72f, -37}, {0.79f, -52}},
                                             {{0.79f, 8}, {0.85f, 22}, {0.84f, 38}},
                                             {{0.74f, -22}, {0.84f, -30}}};
    Solid cracks;
    for (float side : {90.0f, 270.0f}) {
        // A copy, since the side is added to the angles: -8 becomes 82 in front, and must start
        // from -8 again to become 262 behind.
        for (std::vector<Vector2> branch : branches) {
            for (Vector2& place : branch) place.y += side;
            cracks.Add(tailor.Ribbon(branch, 0.011f, 0.0145f, color));
        }
    }
    return cracks.Bind(Chest);
}

Model MakeLord(const Lord& lord) {
    // The build is the same for every lord, which lets the same motions fit them all.
    Figure figure(
        {.height = 1.75f, .shoulders = 1.4f, .hips = 1.2f, .girth = 1.35f, .arms = 1.2f, .legs = 0.92f, .head = 1.1f});
    Tailor tailor(figure, false);
    const auto& at = figure.at;
    const auto& [name, hide, dark, plate, trim, horn, cloak, hem, iris, blade, crown, cracks] = lord;
    Model model(name);
    model.bones = figure.bones;
    // Clothes, skin and sword all go into the mesh "body" under one material name; their
    // differences lie in the colours of the vertices.
    auto add = [&](Solid solid) { model.Add("body", {"hide"}, std::move(solid)); };
    add(tailor.Trunk({{0.3f, 0.01f, hide}, {1.02f}}));
    add(tailor.Sleeves({{-0.25f, 0.01f, hide}, {2}}));
    add(tailor.Sleeves({{1.05f, 0.026f, trim}, {1.14f, 0.022f, plate, 0.014f}, {1.78f, 0.042f, trim}, {1.88f}}));
    add(tailor.Trousers({{0.3f, 0.012f, dark}, {1, 0.032f, trim}, {1.08f, 0.027f, plate, 0.012f}, {1.95f}}));
    add(tailor.Skirt({{0.02f, 0.02f, dark, 0.05f}, {0.4f, 0.076f, trim}, {0.43f}}));
    add(tailor.Trunk({{0.34f, 0.034f, trim}, {0.38f, 0.03f, plate}, {0.5f, 0.034f, trim}, {0.53f}}));
    add(tailor.Gloves(hide, 0.008f));
    add(tailor.Shoes(plate, 0.016f));
    add(tailor.Cloak(0.8f, 150, 0.25f, cloak, dark, hem));
    // The plates on his shoulders carry spikes.
    Solid shoulder = Turned({{0, 0.2f},
                             {0.13f, 0.165f},
                             {0.22f, 0.06f},
                             {0.235f, -0.04f},
                             {0.25f, -0.04f},
                             {0.24f, -0.09f},
                             {0.15f, -0.08f}},
                            10, plate);
    // One spike stands upright, one leans outwards, and two lean to the front and back. They are
    // joined to the plate before it is placed, so they shrink and tilt with it.
    for (Vector3 spike : {Vector3{0, 0, 0}, Vector3{0, 0, -52}, Vector3{48, 0, -22}, Vector3{-48, 0, -22}}) {
        shoulder.Add(Turned({{0.045f, 0.15f}, {0, 0.34f}}, 6, horn).Place({}, spike));
    }
    shoulder.Place(at[UpperArm] + Vector3{0.02f, 0.02f, 0}, {0, 0, -24}, Vector3{1, 1, 1} * 0.66f);
    // Place changes the solid itself. The right arm gets a copy, so that the original can still be
    // mirrored for the left.
    add(Solid(shoulder).Bind(UpperArm));
    add(shoulder.Place({}, {}, {-1, 1, 1}).Bind(UpperArm + Left));

    Solid sword = HeldGreatSword();
    // White leaves the steel as it is. The sword then grows by 1.3 in length and width but not in
    // thickness.
    for (Vertex& vertex : sword.vertices) vertex.color = Times(vertex.color, blade);
    add(sword.Place(at[Weapon], {0, 0, Figure::ArmAngle}, {1.3f, 1.3f, 1}).Bind(Weapon));

    Clay face = tailor.Face(hide);
    // Places on the face are measured from the skull in units of the head's size, so they follow
    // if the build's head changes.
    auto put = [&](float x, float y, float z) { return tailor.Skull() + Vector3{x, y, z} * tailor.Size(); };
    float size = tailor.Size();
    // A ridge over the eyes and a heavy jaw. Both must be in the clay before it is meshed and
    // before the patches below are laid on it.
    face.On(Head, hide)
        .Add(Limb(put(-0.06f, 0.045f, 0.095f), 0.03f * size, put(0.06f, 0.045f, 0.095f), 0.03f * size), 0.03f);
    face.Add(Ball(put(0, -0.075f, 0.05f), Vector3{0.085f, 0.06f, 0.075f} * size), 0.04f);
    model.Add("face", {"hide"}, face.Mesh(0.03f));
    for (float x : {-1.0f, 1.0f}) {
        auto hoop = [&](float side, float y, float z, float radius, Color color) {
            return Hoop{put(x * side, y, z), {radius * size, radius * size}, color};
        };
        // A crown takes the place of the horns, while the small tusks further down are given to
        // every lord. The rings shrink to radius 0, which closes the tip.
        if (!crown) {
            model.Add("face", {"hide"},
                      Tube({hoop(0.07f, 0.09f, 0, 0.034f, dark), hoop(0.14f, 0.13f, -0.01f, 0.034f, horn),
                            hoop(0.21f, 0.19f, 0, 0.026f, horn), hoop(0.225f, 0.28f, 0.03f, 0.016f, horn),
                            hoop(0.19f, 0.36f, 0.06f, 0, horn)},
                           7)
                          .Bind(Head));
        }
        model.Add(
            "face", {"hide"},
            Tube({hoop(0.034f, -0.09f, 0.11f, 0.011f, horn), hoop(0.04f, -0.045f, 0.135f, 0, horn)}, 5).Bind(Head));
    }
    // Darkens what has been added so far. Eyes, crown and cracks come later and keep their full
    // colour. The reach is measured before the model is enlarged.
    model.Shade(0.35f, 0.5f);
    Solid eyes;
    for (float x : {-1.0f, 1.0f}) {
        eyes.Add(
            face.Patch(put(x * 0.042f, 0.008f, 0.2f), {0, 0, 1}, Vector2{0.024f, 0.014f} * size, Ink, 0.004f, x * 16));
        // The iris is smaller than the ink below it and lifted by 0.009 instead of 0.004, so a
        // dark rim remains and the two don't fight for the same surface.
        eyes.Add(
            face.Patch(put(x * 0.042f, 0.007f, 0.2f), {0, 0, 1}, Vector2{0.018f, 0.009f} * size, iris, 0.009f, x * 16));
    }
    eyes.Add(face.Patch(put(0, -0.085f, 0.2f), {0, 0, 1}, Vector2{0.045f, 0.007f} * size, Ink, 0.004f, 0, -0.012f));
    const Material shining{.name = "glow", .shines = true};
    // One material serves the whole solid, so with a crown or cracks the ink shines by itself
    // along with the irises.
    model.Add("face", crown || cracks ? shining : Material{"eye"}, eyes);
    if (crown) {
        // And a beard of icicles.
        for (int i = -3; i <= 3; ++i) {
            // Seven icicles, from 0.15 long in the middle to 0.075 at the sides. The squares of x
            // raise the outer ones and draw them back, along the curve of the jaw.
            float x = static_cast<float>(i), length = 0.15f - 0.025f * std::abs(x);
            model.Add("face", {"hide"},
                      Turned({{0, -length}, {0.016f, -0.3f * length}, {0.018f, 0}, {0, 0.01f}}, 5, horn)
                          .Facet()
                          .Place(put(0.021f * x, -0.105f + 0.004f * x * x, 0.118f - 0.006f * x * x), {-12, 0, 4 * x},
                                 Vector3{1, 1, 1} * size)
                          .Bind(Head));
        }
        model.Add("body", shining,
                  IceCrown(0.27f, *crown, White)
                      .Place(put(0, 0.07f, -0.01f), {-6, 0, 0}, Vector3{1, 1, 1} * size)
                      .Bind(Head));
    }
    if (cracks) model.Add("body", shining, Cracks(tailor, *cracks));
    // One sees them coming.
    constexpr float Slowness = 1.5f;
    model.clips = HeroMotions(figure, Arms::GreatSword, Slowness);
    // Comes after the clips are set, so that their placements grow with the bones. The height of
    // 1.75 becomes about 2.98.
    model.Enlarge(1.7f);
    return model;
}

}

// Without crown or cracks he has horns, and eyes that don't shine by themselves.
Model MakeOverlord() {
    return MakeLord({.name = "Overlord",
                     .hide = Rgb(0x8C3A3A),
                     .dark = Rgb(0x33303D),
                     .plate = Rgb(0x4B4757),
                     .trim = Gold,
                     .horn = Rgb(0xD8C7A2),
                     .cloak = Rgb(0x4C1A24),
                     .hem = DarkRed,
                     .iris = Rgb(0xFFC23A)});
}

// The crown's colour alone brings the ice, the beard of icicles and the shining eyes, and leaves
// out the horns.
Model MakePaleWarden() {
    return MakeLord({.name = "PaleWarden",
                     .hide = Rgb(0xB9D3E0),
                     .dark = Rgb(0x5A6E8C),
                     .plate = Rgb(0x8FA9C4),
                     .trim = Rgb(0xE9F6FF),
                     .horn = Rgb(0xDDF2FF),
                     .cloak = Rgb(0xA8C4DC),
                     .hem = White,
                     .iris = Rgb(0x38C8FF),
                     .blade = Rgb(0xA8E0FF),
                     .crown = Rgb(0x6CC4F4)});
}

// Cracks without a crown: he keeps the horns, his eyes shine, and glowing lines run over chest and
// back.
Model MakeEmberKing() {
    return MakeLord({.name = "EmberKing",
                     .hide = Rgb(0x42302E),
                     .dark = Rgb(0x1E1A20),
                     .plate = Rgb(0x2C2830),
                     .trim = Rgb(0xB4582A),
                     .horn = Rgb(0x2A2024),
                     .cloak = Rgb(0x8E2A18),
                     .hem = Orange,
                     .iris = Rgb(0xFFE27A),
                     .blade = Rgb(0xFF9A5A),
                     .cracks = Rgb(0xFF8A2A)});
}

}
