/*
 * Models a small bat and moves it. The body is shaped in clay and meshed, with the face laid on
 * afterwards, while the wings are thin skins stretched between points measured from the shoulder
 * bones. MakePetBat joins the two and adds a waiting and a running clip, which share one flapping
 * motion. Bones, shapes and clips all pick left or right by the same side number, so a change to
 * the bone order must keep the pairs together.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

// Ears and wings take two numbers each, the right one first: ears are 3 and 4, wings 5 and 6, and
// the count is 7. Code elsewhere adds side, 0 for right and 1 for left, to the first of a pair.
enum PetBatBone {
    PetBatRoot,
    PetBatBody,
    PetBatEffect,
    PetBatEar,
    PetBatWing = PetBatEar + 2,
    PetBatBoneCount = PetBatWing + 2
};

constexpr float Height = 0.52f;

// Places are measured from the ground, not from the parent: the effect bone is given 0.88 although
// its parent is already at 0.52.
Skeleton Bones() {
    Skeleton bat(PetBatBoneCount);
    bat.Set(PetBatRoot, "Root", -1, {});
    bat.Set(PetBatBody, "Bip001", PetBatRoot, {0, Height, 0});
    bat.Set(PetBatEffect, "Effect_Head", PetBatBody, {0, Height + 0.36f, 0});
    for (int side : {0, 1}) {
        float x = side ? -1.0f : 1.0f;
        bat.Set(PetBatEar + side, side ? "Ear_L" : "Ear_R", PetBatBody, {x * 0.08f, Height + 0.11f, 0});
        bat.Set(PetBatWing + side, side ? "Wing_L" : "Wing_R", PetBatBody, {x * 0.12f, Height + 0.02f, -0.03f});
    }
    return bat;
}

// A ball of fur that is nearly all face.
Solid Body(const Coat& coat) {
    Clay clay(0.016f);
    // Shapes are written around the middle of the body, and this lifts them to where its bone is.
    auto at = [](float x, float y, float z) { return Vector3{x, Height + y, z}; };
    clay.On(PetBatBody, coat.fur).Add(Ball(at(0, 0, 0), {0.155f, 0.145f, 0.14f}));
    clay.On(PetBatBody, coat.light).Add(Ball(at(0, -0.055f, 0.045f), {0.115f, 0.085f, 0.105f}), 0.015f);
    clay.On(PetBatBody, coat.fur).Add(Limb(at(0, 0.12f, 0.05f), 0.035f, at(0.02f, 0.2f, 0.08f), 0.005f), 0.04f);
    for (float x : {-1.0f, 1.0f}) {
        // Negative x is the left, which is side 1 in Bones, so each ear moves with the bone on its
        // own side.
        int ear = PetBatEar + (x < 0 ? 1 : 0);
        clay.On(ear, coat.fur).Add(Limb(at(x * 0.085f, 0.1f, 0), 0.06f, at(x * 0.17f, 0.27f, -0.02f), 0.014f), 0.02f);
        clay.On(ear, Lerp(Pink, coat.light, 0.3f))
            .Add(Limb(at(x * 0.1f, 0.13f, 0.036f), 0.028f, at(x * 0.155f, 0.235f, 0.002f), 0.009f), 0.004f);
        clay.On(PetBatBody, coat.dark).Add(Ball(at(x * 0.05f, -0.145f, 0.03f), {0.024f, 0.022f, 0.034f}), 0.01f);
    }
    Solid solid = clay.Mesh(0.026f);
    for (float x : {-1.0f, 1.0f}) {
        // The starting point lies well in front of the fur, whose ball reaches only to 0.14, and
        // the direction leans outward with the curve of the head.
        Vector3 eye = at(x * 0.064f, 0.02f, 0.3f), out{x * 0.25f, 0.05f, 1};
        auto patch = [&](Vector3 shift, Vector2 radii, Color color, float lift) {
            solid.Add(clay.Patch(eye + shift, out, radii, color, lift, x * 6));
        };
        // Each layer of the eye has a greater lift than the one below it, so the pupil lies over
        // the iris and the iris over the rim. The two highlights can share a lift because they
        // don't overlap. Their shifts aren't mirrored by x, so both eyes seem lit from the same
        // side.
        patch({}, {0.036f, 0.046f}, Ink, 0.002f);
        patch({0, -0.004f, 0}, {0.029f, 0.037f}, coat.eyes, 0.0035f);
        patch({}, {0.018f, 0.028f}, Ink, 0.005f);
        patch({0.009f, 0.016f, 0}, {0.01f, 0.012f}, White, 0.0065f);
        patch({-0.009f, -0.016f, 0}, {0.005f, 0.006f}, White, 0.0065f);
        solid.Add(clay.Patch(at(x * 0.125f, -0.035f, 0.3f), out, {0.022f, 0.012f}, Pink, 0.002f));
        solid.Add(Turned({{0, -0.026f}, {0.009f, 0}, {0, 0.002f}}, 5, White)
                      .Place(at(x * 0.022f, -0.052f, 0.152f))
                      .Bind(PetBatBody));
    }
    solid.Add(clay.Patch(at(0, -0.02f, 0.3f), {0, 0, 1}, {0.014f, 0.009f}, coat.dark, 0.003f));
    solid.Add(
        clay.Patch(at(0, -0.052f, 0.3f), {0, 0, 1}, {0.034f, 0.005f}, Lerp(coat.dark, Ink, 0.5f), 0.002f, 0, 0.008f));
    return solid;
}

Solid Wings(const Skeleton& bat, const Coat& coat) {
    Solid solid;
    for (int side : {0, 1}) {
        float x = side ? -1.0f : 1.0f;
        // The wing is built around its own bone's place, so it turns about the shoulder when the
        // bone does. Only the sideways distance is mirrored.
        Vector3 shoulder = bat.at[PetBatWing + side];
        auto out = [&](float right, float up, float front) { return shoulder + Vector3{x * right, up, front}; };
        solid.Add(SpreadWing(PetBatWing + side, shoulder, out(0.14f, 0.11f, 0),
                             {out(0.01f, -0.1f, -0.02f), out(0.13f, -0.11f, -0.03f), out(0.27f, -0.05f, -0.03f),
                              out(0.36f, 0.09f, -0.02f)},
                             coat));
    }
    return solid;
}

std::vector<Clip> Motions(const std::vector<Bone>& bones) {
    // For both clips t runs from 0 to 1, so beats must be a whole number or the wings would jump
    // where the clip starts again.
    auto flap = [](float t, float beats, std::vector<Placement>& body, float reach) {
        float phase = t * beats * 2 * Pi;
        // The body moves against the wing beat and lags it by half a radian. This subtracts from
        // the position, so a clip can add its own drift to the same bone.
        body[PetBatBody].position.y -= 0.022f * std::sin(phase - 0.5f);
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            // The constant 6 shifts the middle of the stroke: a reach of 32 swings between -26 and
            // 38 degrees. The factor x mirrors the angle, so both wings go up together.
            body[PetBatWing + side].rotation = Quaternion::About({0, 0, 1}, x * (reach * std::sin(phase) + 6));
        }
    };
    return {
        // It floats up and down, and rolls a little with joy.
        Animate("WAIT", 3.2f, bones,
                [=](float t, std::vector<Placement>& body) {
                    flap(t, 8, body, 32);
                    // The second bump starts at 0.72, before the first ends at 0.76, so the roll
                    // to one side passes into the roll to the other without a rest.
                    float joy = Bump(t, 0.6f, 0.68f, 0.76f) - Bump(t, 0.72f, 0.8f, 0.9f);
                    body[PetBatBody].position.y += 0.03f * std::sin(t * 4 * Pi);
                    body[PetBatBody].rotation = Quaternion::Euler({4 * std::sin(t * 4 * Pi), 10 * joy, 18 * joy});
                    for (int side : {0, 1}) {
                        float twitch = Bump(t, 0.2f + 0.06f * static_cast<float>(side), 0.24f, 0.3f);
                        body[PetBatEar + side].rotation = Quaternion::About({1, 0, 0}, -18 * twitch);
                    }
                }),
        Animate("RUN", 0.8f, bones,
                [=](float t, std::vector<Placement>& body) {
                    // Three beats in 0.8 against eight in 3.2 is half as fast again as when
                    // waiting, and the reach is wider. The lean and the laid-back ears are held
                    // through the whole clip.
                    flap(t, 3, body, 44);
                    body[PetBatBody].rotation = Quaternion::About({1, 0, 0}, 20);
                    for (int ear : {0, 1}) body[PetBatEar + ear].rotation = Quaternion::About({1, 0, 0}, -34);
                }),
    };
}

}

Solid SpreadWing(int bone, Vector3 shoulder, Vector3 elbow, const std::array<Vector3, 4>& tips, const Coat& coat) {
    const Color skin = Lerp(coat.light, coat.fur, 0.35f);
    Solid wing;
    // Both sides of it are seen.
    auto stretch = [&](Vector3 a, Vector3 b, Vector3 c) { wing.Face({a, b, c}, skin).Face({a, c, b}, skin); };
    stretch(shoulder, elbow, tips[0]);
    for (size_t i = 0; i < 3; i++) {
        // The edge between two fingers is drawn a fifth of the way from its middle towards the
        // elbow, which gives the scalloped outline. For the right wing's first pair the middle is
        // (0.07, -0.105) and the notch about (0.084, -0.062), measured from the shoulder.
        Vector3 notch = Lerp((tips[i] + tips[i + 1]) / 2, elbow, 0.2f);
        stretch(elbow, tips[i], notch);
        stretch(elbow, notch, tips[i + 1]);
    }
    auto spar = [&](Vector3 from, Vector3 to, float thick) {
        wing.Add(Tube({{from, {thick, thick}, coat.fur}, {to, {thick * 0.4f, thick * 0.4f}, coat.dark}}, 6));
    };
    spar(shoulder, elbow, 0.018f);
    // The first tip gets no spar: it is where the skin ends near the body.
    for (size_t i = 1; i < 4; i++) spar(elbow, tips[i], 0.011f);
    return wing.Bind(bone);
}

// The bones must be in the model before Motions reads them, and the skeleton is kept because Wings
// needs its joint places. Shade runs between the two parts, when the wings aren't yet in the
// model.
Model MakePetBat(std::string name, const Coat& coat) {
    Skeleton skeleton = Bones();
    Model model(std::move(name));
    model.bones = skeleton.bones;
    model.Add("body", {"fur"}, Body(coat));
    model.Shade(0.14f, 0.4f);
    model.Add("body", {"fur"}, Wings(skeleton, coat));
    model.clips = Motions(model.bones);
    return model;
}

}
