/*
 * Models four bows, each from the upper half of a limb that UpAndDown mirrors to below the grip.
 * What both halves share is added to the limb before the mirroring; the grip and the string, which
 * cross the middle, come after it. The limbs curve towards negative x, where the string runs.
 * MakeBows pairs the finished solids with their names.
 */
#include "demo/tools/art/Forge.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Weapons.h"

// The string is to the left.
namespace engine::art {

using namespace palette;
using namespace forge;

namespace {

// Place changes the solid it is called on, so the lower half is made from a copy, with y negated
// by the scale.
Solid UpAndDown(Solid half) {
    Solid other = half;
    return half.Add(other.Place({}, {}, {1, -1, 1}));
}

// Runs from -reach to reach, so it already covers both halves and must not be mirrored.
Solid String(float x, float reach, float thickness, Color color) {
    return Tube({{{x, -reach, 0}, {thickness, thickness}, color}, {{x, reach, 0}, {thickness, thickness}, color}}, 3);
}

Solid RecruitBow() {
    Solid limb = Rod({{{0, 0.06f, 0}, 0.022f},
                      {{-0.025f, 0.28f, 0}, 0.02f},
                      {{-0.085f, 0.48f, 0}, 0.015f},
                      {{-0.15f, 0.62f, 0}, 0.009f},
                      {{-0.155f, 0.64f, 0}, 0}},
                     Wood);
    // At y 0.61 the limb's middle line is at about x -0.145, so a string at -0.146 ends inside the
    // wood. A change to the limb's curve needs new numbers here.
    return UpAndDown(limb)
        .Add(Grip(-0.07f, 0.07f, 0.024f, Leather, DarkLeather, 1))
        .Add(String(-0.146f, 0.61f, 0.004f, Parchment));
}

Solid GuardBow() {
    Solid limb = Rod({{{0, 0.07f, 0}, 0.026f},
                      {{-0.01f, 0.2f, 0}, 0.027f},
                      {{-0.065f, 0.38f, 0}, 0.022f},
                      {{-0.15f, 0.53f, 0}, 0.017f}},
                     DarkWood);
    // The wooden limb ends with a width of 0.017 instead of closing to a point. The ivory starts
    // 0.01 before that end and is 0.02 wide there, which hides it.
    limb.Add(Rod({{{-0.145f, 0.52f, 0}, 0.02f},
                  {{-0.175f, 0.6f, 0}, 0.018f},
                  {{-0.155f, 0.68f, 0}, 0.012f},
                  {{-0.115f, 0.72f, 0}, 0}},
                 Ivory));
    // Follows the bend of the limb with 0.031 to 0.033 against the wood's 0.027 or so, so the band
    // lies around it.
    limb.Add(Rod({{{-0.001f, 0.1f, 0}, 0.031f}, {{-0.01f, 0.15f, 0}, 0.033f}, {{-0.013f, 0.19f, 0}, 0.031f}}, Brass));
    return UpAndDown(limb)
        .Add(Grip(-0.08f, 0.08f, 0.027f, DarkRed, Brass))
        .Add(String(-0.178f, 0.61f, 0.004f, Parchment));
}

Solid CaptainBow() {
    Solid limb = Rod({{{0.01f, 0.07f, 0}, 0.03f},
                      {{0.02f, 0.2f, 0}, 0.032f},
                      {{-0.04f, 0.4f, 0}, 0.028f},
                      {{-0.15f, 0.57f, 0}, 0.02f},
                      {{-0.2f, 0.66f, 0}, 0.016f}},
                     Metal(Blue));
    limb.Add(Rod({{{-0.19f, 0.64f, 0}, 0.022f},
                  {{-0.205f, 0.72f, 0}, 0.02f},
                  {{-0.16f, 0.81f, 0}, 0.012f},
                  {{-0.1f, 0.84f, 0}, 0}},
                 BrightGold));
    // Feathers along its back.
    for (int feather = 0; feather < 3; feather++) {
        // Shifts each feather along the curve so that its root stays on the limb: for step 2 it is
        // at x -0.024 and y 0.35, where the limb's middle line is at -0.025.
        auto step = static_cast<float>(feather);
        limb.Add(Rod({{{0.016f - 0.02f * step, 0.13f + 0.11f * step, 0}, 0.01f},
                      {{0.075f - 0.035f * step, 0.2f + 0.11f * step, 0}, 0.022f},
                      {{0.075f - 0.055f * step, 0.33f + 0.12f * step, 0}, 0}},
                     BrightGold, 5, 0.7f));
    }
    // The gem comes after the limb was mirrored and so gets a mirroring of its own, to sit above
    // and below the grip at y 0.105 and -0.105.
    return UpAndDown(limb)
        .Add(Grip(-0.08f, 0.08f, 0.028f, DeepBlue, Gold))
        .Add(UpAndDown(Gem({0.035f, 0.105f, 0}, {0.03f, 0.034f, 0.036f}, Glowing(Blue, 0.4f))))
        .Add(String(-0.2f, 0.68f, 0.0045f, PaleGold));
}

// Strung with light.
Solid Starstring() {
    const Color silver = Metal(Rgb(0xB4CCD4)), glow = Glowing(Rgb(0x62F0E0)), star = Glowing(Rgb(0xD8FFF8));
    Solid limb = Rod({{{0.015f, 0.06f, 0}, 0.03f},
                      {{0.045f, 0.2f, 0}, 0.034f},
                      {{-0.005f, 0.42f, 0}, 0.028f},
                      {{-0.13f, 0.62f, 0}, 0.02f},
                      {{-0.24f, 0.72f, 0}, 0.014f}},
                     silver);
    limb.Add(Rod({{{-0.22f, 0.7f, 0}, 0.018f},
                  {{-0.255f, 0.8f, 0}, 0.018f},
                  {{-0.2f, 0.92f, 0}, 0.01f},
                  {{-0.11f, 0.97f, 0}, 0}},
                 silver));
    // A second limb branches off and ends in a ray.
    limb.Add(Rod(
        {{{0.03f, 0.16f, 0}, 0.024f}, {{0.1f, 0.28f, 0}, 0.022f}, {{0.1f, 0.46f, 0}, 0.016f}, {{0.03f, 0.66f, 0}, 0}},
        Metal(Teal), 5));
    limb.Add(Rod({{{0.05f, 0.12f, 0}, 0.02f}, {{0.13f, 0.17f, 0}, 0.016f}, {{0.19f, 0.27f, 0}, 0}}, glow, 5));
    limb.Add(Gem({-0.22f, 0.71f, 0}, {0.036f, 0.05f, 0.036f}, star));
    // The gem near the tip went in before this and appears at both ends; the star is added
    // afterwards and stays single, in front of the grip.
    return UpAndDown(limb)
        .Add(Grip(-0.08f, 0.08f, 0.028f, Rgb(0x1F4A54), silver))
        .Add(Plate({0, 0}, Rays(4, 0.026f, 0.085f), 0.045f, star, glow).Place({0.05f, 0, 0}, {0, 0, 45}))
        .Add(String(-0.225f, 0.72f, 0.009f, star));
}

}

std::vector<HeldItem> MakeBows() {
    return {{"RecruitBow", RecruitBow()},
            {"GuardBow", GuardBow()},
            {"CaptainBow", CaptainBow()},
            {"Starstring", Starstring(), "#40E0D0A0", -0.8f, 0.8f}};
}

}
