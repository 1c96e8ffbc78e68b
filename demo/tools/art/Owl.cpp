/*
 * Makes an owl in the colours of a given coat, with its bones, its body and two motions. Body
 * shapes clay around the places of the skeleton, turns it into a mesh and lays beak, eyes and
 * specks on top. Motions then moves the same bones by their numbers in OwlBone, so enum, skeleton
 * and clay have to agree.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

// The values are indices into the bones, with parents before their children. The wings take two in
// a row, right at OwlWing and left at OwlWing + 1, which is why the count adds 2.
enum OwlBone { OwlRoot, OwlBody, OwlHead, OwlEffect, OwlTail, OwlWing, OwlBoneCount = OwlWing + 2 };

// Places are given in the space of the whole model, not from the parent, so Body can use them
// directly for its clay.
Skeleton Bones() {
    Skeleton owl(OwlBoneCount);
    owl.Set(OwlRoot, "Root", -1, {});
    owl.Set(OwlBody, "Bip001", OwlRoot, {0, 0.22f, 0});
    owl.Set(OwlHead, "Bip001 Head", OwlBody, {0, 0.38f, 0.02f});
    owl.Set(OwlEffect, "Effect_Head", OwlHead, {0, 0.8f, 0.02f});
    owl.Set(OwlTail, "Tail1", OwlBody, {0, 0.14f, -0.12f});
    for (int side : {0, 1}) {
        owl.Set(OwlWing + side, side ? "Wing_L" : "Wing_R", OwlBody, {side ? -0.14f : 0.14f, 0.35f, -0.02f});
    }
    return owl;
}

Solid Body(const Skeleton& owl, const Coat& coat) {
    Clay clay(0.016f);
    clay.On(OwlBody, coat.fur).Add(Ball({0, 0.23f, 0}, {0.155f, 0.18f, 0.145f}));
    clay.On(OwlBody, coat.light).Add(Ball({0, 0.22f, 0.07f}, {0.11f, 0.14f, 0.09f}), 0.02f);
    clay.On(OwlHead, coat.fur).Add(Ball({0, 0.48f, 0.02f}, {0.17f, 0.135f, 0.145f}), 0.03f);
    clay.On(OwlTail, coat.dark).Add(Limb({0, 0.14f, -0.11f}, 0.05f, {0, 0.07f, -0.24f}, 0.02f), 0.03f);
    for (float x : {-1.0f, 1.0f}) {
        // Two tufts, and two discs around the eyes.
        clay.On(OwlHead, coat.dark).Add(Limb({x * 0.1f, 0.56f, 0.03f}, 0.045f, {x * 0.18f, 0.68f, 0}, 0.006f), 0.02f);
        clay.On(OwlHead, coat.light).Add(Ball({x * 0.068f, 0.48f, 0.125f}, {0.078f, 0.082f, 0.04f}), 0.012f);
        clay.On(OwlBody, Orange).Add(Ball({x * 0.06f, 0.025f, 0.05f}, {0.038f, 0.024f, 0.055f}), 0.01f);
        // Must match the sides in Bones, where the left wing, at negative x, is the second.
        int wing = OwlWing + (x < 0 ? 1 : 0);
        Vector3 shoulder = owl.at[wing];
        clay.On(wing, coat.fur).Add(Ball(shoulder + Vector3{x * 0.015f, -0.08f, -0.01f}, {0.04f, 0.12f, 0.1f}), 0.006f);
        clay.On(wing, coat.dark)
            .Add(Ball(shoulder + Vector3{x * 0.02f, -0.17f, -0.035f}, {0.03f, 0.1f, 0.07f}), 0.012f);
    }
    // The patches below still need the clay for its surface, though the mesh is already made.
    Solid solid = clay.Mesh(0.027f);
    // The beak.
    solid.Add(Turned({{0, -0.035f}, {0.016f, -0.012f}, {0.02f, 0.012f}, {0, 0.03f}}, 8, Orange)
                  .Place({0, 0.455f, 0.172f}, {-14, 0, 0})
                  .Bind(OwlHead));
    for (float x : {-1.0f, 1.0f}) {
        Vector3 eye{x * 0.066f, 0.487f, 0.3f}, out{x * 0.12f, 0, 1};
        auto patch = [&](Vector3 shift, float radius, Color color, float lift) {
            solid.Add(clay.Patch(eye + shift, out, {radius, radius * 1.08f}, color, lift));
        };
        // Each disc is smaller than the one before and lifted a little more, from 0.002 to 0.0065,
        // so that none hides the next. The glints are shifted the same way in both eyes, not
        // mirrored, as light from one side would show.
        patch({}, 0.05f, Ink, 0.002f);
        patch({}, 0.043f, coat.eyes, 0.0035f);
        patch({}, 0.027f, Ink, 0.005f);
        patch({0.012f, 0.016f, 0}, 0.011f, White, 0.0065f);
        patch({-0.011f, -0.013f, 0}, 0.005f, White, 0.0065f);
    }
    // Specks on the breast.
    for (Vector2 at : {Vector2{-0.045f, 0.27f}, Vector2{0, 0.245f}, Vector2{0.045f, 0.27f}, Vector2{-0.025f, 0.195f},
                       Vector2{0.025f, 0.195f}}) {
        solid.Add(clay.Patch({at.x, at.y, 0.3f}, {0, 0, 1}, {0.013f, 0.009f}, coat.fur, 0.002f, 0, -0.006f));
    }
    return solid;
}

std::vector<Clip> Motions(const std::vector<Bone>& bones) {
    // Wings hang at its sides, and are spread by 90 degrees.
    auto spread = [](std::vector<Placement>& body, float angle, float sweep = 0) {
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            // Turns around y and z change sign from side to side, so both wings open outwards.
            body[OwlWing + side].rotation = Quaternion::Euler({0, x * sweep, x * angle});
        }
    };
    return {
        // It turns its head as only owls can, and ruffles its feathers.
        Animate("WAIT", 4, bones,
                [=](float t, std::vector<Placement>& body) {
                    // Waves make whole turns while t goes from 0 to 1, three for the breath and
                    // thirty for the shaking, so the clip ends as it begins.
                    float breath = std::sin(t * 6 * Pi), ruffle = Bump(t, 0.74f, 0.8f, 0.9f);
                    // Two bumps with opposite signs: it looks 62 degrees to one side, comes back,
                    // and then looks as far to the other.
                    float look = Bump(t, 0.1f, 0.16f, 0.3f) - Bump(t, 0.34f, 0.4f, 0.52f);
                    body[OwlBody].scale = Vector3{1, 1, 1} * (1 + 0.012f * breath + 0.03f * ruffle);
                    body[OwlHead].rotation = Quaternion::Euler({0, 62 * look, 16 * Bump(t, 0.54f, 0.6f, 0.72f)});
                    // The quick shaking is multiplied by ruffle, so the wings tremble just while
                    // the feathers are up.
                    spread(body, 3 * breath + 34 * ruffle + 8 * ruffle * std::sin(t * 60 * Pi));
                }),
        Animate("RUN", 0.5f, bones,
                [=](float t, std::vector<Placement>& body) {
                    float beat = std::sin(t * 2 * Pi);
                    // Added to the resting place, so the placements must come in at rest for each
                    // frame. The body sinks as the wings rise, a little later than they do.
                    body[OwlBody].position += Vector3{0, 0.28f - 0.035f * std::sin(t * 2 * Pi - 0.6f), 0};
                    body[OwlBody].rotation = Quaternion::About({1, 0, 0}, 34);
                    // Takes back most of the body's lean of 34 degrees, so the head stays 6
                    // degrees from level.
                    body[OwlHead].rotation = Quaternion::About({1, 0, 0}, -28);
                    body[OwlTail].rotation = Quaternion::About({1, 0, 0}, 10 * beat);
                    // The wings swing between 50 and 134 degrees, around a middle just above fully
                    // spread.
                    spread(body, 92 + 42 * beat, 8 * beat);
                }),
    };
}

}

// The order counts: the clay needs the skeleton, the shading needs the mesh, and the clips start
// from the model's bones.
Model MakeOwl(std::string name, const Coat& coat) {
    Skeleton skeleton = Bones();
    Model model(std::move(name));
    model.bones = skeleton.bones;
    model.Add("body", {"fur"}, Body(skeleton, coat));
    model.Shade(0.14f, 0.4f);
    model.clips = Motions(model.bones);
    return model;
}

}
