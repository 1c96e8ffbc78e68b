/*
 * Builds two skeleton models on one thin figure. MakeBones does the common work: it takes the
 * joints from a Figure, adds bones, remains of armour, sword and skull as solids bound to joints,
 * and finally attaches the motions. The captain starts from that finished model and adds his gear
 * on top. He builds his own Figure to find the joints again, so both have to use the same Build or
 * his gear would sit beside the bones.
 */
#include "demo/tools/art/HeroMotions.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Tailor.h"
#include "demo/tools/art/Weapons.h"

namespace engine::art {

using namespace palette;

// Shared by MakeBones and MakeBoneCaptain; a change here moves bones and gear together.
constexpr Build BonyBuild{.height = 1.76f, .girth = 0.62f, .head = 1.16f};

static Clay Skull(const Tailor& tailor) {
    // Offsets and radii are both multiplied by the tailor's size, so the skull keeps its
    // proportions when the build changes.
    auto put = [&](float x, float y, float z) { return tailor.Skull() + Vector3{x, y, z} * tailor.Size(); };
    float size = tailor.Size();
    Clay skull;
    skull.On(Head, Ivory).Add(Ball(put(0, 0.03f, -0.01f), Vector3{0.11f, 0.11f, 0.125f} * size));
    skull.Add(Ball(put(0, -0.04f, 0.05f), Vector3{0.072f, 0.05f, 0.065f} * size), 0.03f);
    skull.Add(Slab(put(0, -0.095f, 0.045f), Vector3{0.055f, 0.022f, 0.055f} * size, 0.015f * size), 0.012f);
    for (float x : {-1.0f, 1.0f})
        skull.Cut(Ball(put(x * 0.043f, 0.005f, 0.115f), Vector3{0.032f, 0.03f, 0.045f} * size), 0.008f);
    return skull;
}

static Model MakeBones(const std::string& name) {
    Figure figure(BonyBuild);
    Tailor tailor(figure, false);
    const auto& at = figure.at;
    Model model(name);
    model.bones = figure.bones;
    auto add = [&](Solid solid) { model.Add("body", {"bone"}, std::move(solid)); };
    const Color old = Rgb(0xC9BC9C);

    // Long bones with knobs at their ends.
    auto bone = [&](Vector3 from, Vector3 to, float thick, int follows) {
        // A share of the way along the bone, and a multiple of its thickness there. A thigh of
        // 0.027 swells to 0.0405 at the knobs and thins to about 0.02 in the middle.
        auto hoop = [&](float share, float wide) {
            return Hoop{Lerp(from, to, share), {thick * wide, thick * wide}, Ivory};
        };
        add(Tube({hoop(0, 0.4f), hoop(0.04f, 1.5f), hoop(0.16f, 1), hoop(0.5f, 0.75f), hoop(0.84f, 1),
                  hoop(0.96f, 1.5f), hoop(1, 0.4f)},
                 6)
                .Bind(follows));
    };
    // Left is an offset into the joints, so the same lines serve both sides. Each long bone
    // follows the joint at its upper end and stays rigid between the two.
    for (int side : {0, Left}) {
        bone(at[UpperArm + side], at[Forearm + side], 0.021f, UpperArm + side);
        bone(at[Forearm + side], at[Hand + side], 0.018f, Forearm + side);
        bone(at[Thigh + side], at[Calf + side], 0.027f, Thigh + side);
        bone(at[Calf + side], at[Foot + side], 0.023f, Calf + side);
    }
    add(tailor.Gloves(Ivory, -0.012f));
    add(tailor.Shoes(old, -0.014f));

    // The spine, the ribs and the hips.
    for (int i = 0; i < 11; i++) {
        // Dividing by 10 for 11 pieces puts the first exactly at the hips and the last at the
        // head.
        float y = Lerp(at[Hips].y, at[Head].y, static_cast<float>(i) / 10);
        // Pieces 0 to 2 follow the hips, 3 and 4 the spine, 5 to 8 the chest and 9 and 10 the
        // neck, so the column bends between its pieces.
        int follows = i < 3 ? Hips : i < 5 ? Spine : i < 9 ? Chest : Neck;
        add(Turned({{0, -0.024f}, {0.032f, -0.014f}, {0.032f, 0.014f}, {0, 0.024f}}, 6, i % 2 ? Ivory : old)
                .Place({0, y, -0.035f})
                .Bind(follows));
    }
    for (int i = 0; i < 4; i++) {
        // Each lower rib is narrower: 0.15, 0.136, 0.122 and 0.108.
        float width = 0.15f - 0.014f * static_cast<float>(i);
        std::vector<Hoop> rib;
        for (int step = 0; step <= 10; step++) {
            // Runs from -80 to 260 degrees and leaves a gap of 20 at the back, where the sine is
            // -1. The same sine lowers the front of the rib by 0.03 and lifts its back.
            float angle = (-80 + static_cast<float>(step) * 34) * DegreesToRadians;
            rib.push_back(
                {{width * std::cos(angle), -0.03f * std::sin(angle), 0.1f * std::sin(angle)}, {0.013f, 0.011f}, Ivory});
        }
        add(Tube(rib, 5, {0, 1, 0}).Place({0, at[Neck].y - 0.09f - 0.055f * static_cast<float>(i), 0.01f}).Bind(Chest));
    }
    add(Tube({{{-0.17f, at[Neck].y - 0.05f, 0.01f}, {0.012f, 0.012f}, Ivory},
              {{0, at[Neck].y - 0.07f, 0.07f}, {0.016f, 0.016f}, Ivory},
              {{0.17f, at[Neck].y - 0.05f, 0.01f}, {0.012f, 0.012f}, Ivory}},
             5)
            .Bind(Chest));
    Clay hips;
    hips.On(Hips, Ivory).Add(Ring(at[Hips] + Vector3{0, -0.01f, 0}, 0.09f, 0.034f, {14, 0, 0}));
    add(hips.Mesh(0.04f));

    // What is left of its armour.
    add(tailor.Skirt({{0.04f, 0.045f, Rgb(0x6B3438), 0.03f}, {0.34f, 0.075f, Rgb(0x4A2529)}, {0.38f}}));
    add(tailor.Trunk({{0.36f, 0.05f, Iron}, {0.42f, 0.052f, DarkLeather}, {0.47f}}));
    Solid plate =
        Turned({{0, 0.075f}, {0.05f, 0.062f}, {0.085f, 0.025f}, {0.094f, -0.012f}, {0.07f, -0.012f}}, 8, Iron);
    add(plate.Place(at[UpperArm] + Vector3{0.01f, 0, 0}, {0, 0, -28}, {0.95f, 0.95f, 0.95f}).Bind(UpperArm));

    add(HeldSword().Place(at[Weapon], {0, 0, Figure::ArmAngle}).Bind(Weapon));

    // Kept as clay after its mesh is made, because the eyes, nose and teeth are patches taken from
    // it.
    Clay skull = Skull(tailor);
    model.Add("face", {"bone"}, skull.Mesh(0.027f));
    // The eyes are added after this call, so it runs on a model that does not hold them yet.
    model.Shade(0.15f, 0.55f);
    Solid eyes;
    Vector3 ahead = tailor.Skull() + Vector3{0, 0, 0.2f};
    for (float x : {-1.0f, 1.0f}) {
        eyes.Add(skull.Patch(ahead + Vector3{x * 0.05f, 0.006f, 0}, {0, 0, 1}, {0.034f, 0.032f}, Ink, 0.002f));
        eyes.Add(
            skull.Patch(ahead + Vector3{x * 0.048f, 0.004f, 0}, {0, 0, 1}, {0.013f, 0.013f}, Rgb(0x6CF0D0), 0.006f));
    }
    eyes.Add(skull.Patch(ahead + Vector3{0, -0.052f, 0}, {0, 0, 1}, {0.011f, 0.014f}, Ink, 0.003f));
    // Five dark strokes from x = -0.034 to 0.034 part the teeth.
    for (int i = -2; i <= 2; i++) {
        eyes.Add(skull.Patch(ahead + Vector3{static_cast<float>(i) * 0.017f, -0.098f, 0}, {0, 0, 1}, {0.0028f, 0.016f},
                             Ink, 0.003f));
    }
    model.Add("face", {"eye"}, eyes);
    // Made from the same figure that gave the model its bones, so that motions and joints agree.
    model.clips = HeroMotions(figure, Arms::SwordAndShield);
    return model;
}

Model MakeSkeleton() {
    return MakeBones("Skeleton");
}

// With what marks his rank: a helmet with a plume, a cloak, and a flag on his back.
Model MakeBoneCaptain() {
    Figure figure(BonyBuild);
    Tailor tailor(figure, false);
    const auto& at = figure.at;
    // The shading inside MakeBones is done by now and has not touched what is added below.
    Model model = MakeBones("BoneCaptain");
    auto add = [&](Solid solid) { model.Add("body", {"bone"}, std::move(solid)); };
    const Color crimson = Rgb(0xA02C34);

    // Helmet, band and plume share this spot, so they move together when it changes.
    const Vector3 helmet = tailor.Skull() + Vector3{0, 0.03f, -0.01f};
    add(Turned({{0.142f, 0.005f}, {0.15f, 0.02f}, {0.14f, 0.07f}, {0.1f, 0.125f}, {0.04f, 0.155f}, {0, 0.16f}}, 12,
               Steel)
            .Place(helmet, {-8, 0, 0})
            .Bind(Head));
    add(Turned({{0.144f, 0}, {0.158f, 0.004f}, {0.158f, 0.026f}, {0.144f, 0.03f}}, 12, Gold)
            .Place(helmet, {-8, 0, 0})
            .Bind(Head));
    add(Slice({{-0.17f, 0.06f},
               {0.12f, 0.12f},
               {0.15f, 0.2f},
               {0.06f, 0.27f},
               {-0.1f, 0.26f},
               {-0.23f, 0.17f},
               {-0.27f, 0.02f}},
              0.035f, crimson)
            .Place(helmet, {0, -90, 0})
            .Bind(Head));

    add(tailor.Cloak(0.72f, 110, 0.2f, crimson, DarkRed, Gold));
    // Built once around its own origin; each shoulder places a copy of it.
    Solid plate = Turned({{0, 0.1f}, {0.07f, 0.082f}, {0.12f, 0.03f}, {0.13f, -0.02f}, {0.1f, -0.02f}}, 8, Steel);
    for (float side : {1.0f, -1.0f}) {
        // The sign mirrors the offset and the tilt, -28 degrees on one side and 28 on the other,
        // while Left picks the joint to match.
        const auto arm = UpperArm + (side > 0 ? 0 : Left);
        add(Solid(plate).Place(at[arm] + Vector3{0.01f * side, 0.01f, 0}, {0, 0, -28 * side}).Bind(arm));
    }

    // The flag is built upright with the foot of its pole at the origin and placed as a whole, so
    // its parts need no offsets of their own.
    Vector3 back = at[Neck] + Vector3{-0.06f, -0.3f, -0.16f};
    Solid flag = Tube({{{0, 0, 0}, {0.014f, 0.014f}, DarkWood}, {{0, 1.25f, 0}, {0.014f, 0.014f}, DarkWood}}, 6);
    flag.Add(Turned({{0, 1.24f}, {0.03f, 1.28f}, {0, 1.38f}}, 5, Gold));
    // The cloth starts at x = 0, on the pole, and ends in two tails with the notch at x = -0.34
    // between them.
    flag.Add(
        Slice({{0, 1.2f}, {0, 0.74f}, {-0.2f, 0.8f}, {-0.44f, 0.7f}, {-0.34f, 0.93f}, {-0.46f, 1.15f}, {-0.2f, 1.22f}},
              0.012f, crimson));
    flag.Add(Slice({{-0.08f, 1.08f}, {-0.13f, 0.96f}, {-0.08f, 0.86f}, {-0.2f, 0.86f}, {-0.25f, 0.97f}, {-0.2f, 1.08f}},
                   0.02f, Ivory));
    add(flag.Place(back, {-8, 0, 6}).Bind(Chest));
    return model;
}

}
