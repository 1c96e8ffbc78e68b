/*
 * Makes a slime, either as a monster or as a smaller pet with a larger face, from the same body
 * and motions. Make sets up the bones, shapes the body in clay, lays the face onto its surface and
 * then has SlimeMotions build the clips for those bones. Nearly all movement comes from one
 * function that squashes and stretches the base and leans the top.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

// Places in the bone list that Make fills; both must keep the same order, since clay and motions
// address bones by these numbers.
enum SlimeBone { SlimeRoot, SlimeBase, SlimeTop, SlimeEffect };

std::vector<Clip> SlimeMotions(const std::vector<Bone>& bones) {
    // Flatter is wider: its bulk stays the same.
    auto squash = [](std::vector<Placement>& body, float height, float lean = 0, float up = 0) {
        // Width counts twice, so wide * wide * height remains 1: a height of 0.64 gives a width of
        // 1.25. The height must stay above zero.
        float wide = 1 / std::sqrt(height);
        // The scale is set while the positions are added to, so a second call for the same pose
        // would replace the first squash but add to its lean.
        body[SlimeBase].scale = {wide, height, wide};
        body[SlimeBase].position.y += up;
        body[SlimeTop].position.z += lean;
    };
    auto hop = [=](float t, std::vector<Placement>& body, float height, float lean) {
        // In the air from 0.2 to 0.78. The squash around it crouches before the jump, down to 0.7
        // at 0.13, stretches on the way up and flattens to 0.68 on landing at 0.82.
        float air = Bump(t, 0.2f, 0.5f, 0.78f);
        squash(
            body,
            1 - 0.3f * Bump(t, 0, 0.13f, 0.26f) + 0.25f * Bump(t, 0.2f, 0.32f, 0.5f) - 0.32f * Bump(t, 0.72f, 0.82f, 1),
            lean * (Bump(t, 0.1f, 0.35f, 0.7f) - Bump(t, 0.7f, 0.82f, 1) * 0.6f), height * air);
    };
    return {
        Animate("WAIT", 1.6f, bones,
                [=](float t, auto& body) {
                    // A whole turn of the sine, so the end meets the beginning when the clip
                    // repeats. The lean is one radian out of step and thus does not peak together
                    // with the height.
                    squash(body, 1 + 0.05f * std::sin(t * 2 * Pi), 0.02f * std::sin(t * 2 * Pi + 1));
                }),
        Animate("RUN", 0.8f, bones, [=](float t, auto& body) { hop(t, body, 0.3f, 0.1f); }),
        Animate("ATTACK1", 0.9f, bones,
                [=](float t, auto& body) {
                    float strike = Bump(t, 0.35f, 0.5f, 0.9f);
                    squash(body, 1 - 0.35f * Bump(t, 0, 0.3f, 0.42f) + 0.3f * strike,
                           0.45f * strike - 0.12f * Bump(t, 0, 0.3f, 0.42f), 0.15f * strike);
                    body[SlimeBase].position.z += 0.35f * strike;
                }),
        Animate("ATTACK2", 1.1f, bones, [=](float t, auto& body) { hop(t, body, 0.9f, 0.15f); }),
        Animate("DAMAGE", 0.4f, bones,
                [=](float t, auto& body) {
                    squash(body, 1 - 0.22f * Bump(t, 0, 0.25f, 0.6f) + 0.08f * Bump(t, 0.5f, 0.75f, 1),
                           -0.2f * Bump(t, 0, 0.25f, 1));
                }),
        Animate("DEAD", 1.2f, bones,
                [=](float t, auto& body) {
                    // Between stays at its end value, so the body remains at 1 - 0.7 = 0.3 of its
                    // height, and about 1.8 times as wide.
                    squash(body, 1 + 0.25f * Bump(t, 0, 0.15f, 0.35f) - 0.7f * Between(t, 0.25f, 0.7f),
                           -0.1f * Between(t, 0, 0.2f));
                }),
        Animate("SPAWN", 0.9f, bones,
                [=](float t, auto& body) {
                    squash(body, 0.15f + 0.85f * Between(t, 0, 0.45f) + 0.25f * Bump(t, 0.3f, 0.5f, 0.75f) -
                                     0.1f * Bump(t, 0.65f, 0.8f, 1));
                }),
    };
}

// `young`: how much larger its face is.
Model Make(std::string name, const Coat& coat, float young) {
    Model model(std::move(name));
    model.bones = {{"Root"},
                   {"Bip001", SlimeRoot},
                   {"Bip001 Head", SlimeBase, {{0, 0.4f, 0}}},
                   {"Effect_Head", SlimeTop, {{0, 0.6f, 0}}}};
    Clay body(0.12f);
    body.On(SlimeBase, coat.dark).Add(Ball({0, 0.12f, 0}, {0.46f, 0.22f, 0.44f}));
    body.On(SlimeTop, coat.fur).Add(Ball({0, 0.38f, 0}, {0.34f, 0.34f, 0.33f}), 0.25f);
    body.On(SlimeTop, coat.light).Add(Limb({0, 0.66f, 0}, 0.1f, {0.04f, 0.82f, -0.03f}, 0.03f), 0.12f);
    body.Cut(Behind({}, {0, 1, 0}), 0.05f);
    model.Add("body", {"slime"}, body.Mesh(0.075f));
    model.Shade(0.3f, 0.4f, true);
    Solid face;
    auto patch = [&](Vector2 at, Vector2 radii, Color color, float lift) {
        // Scales places and sizes about the height 0.37, so a larger face stays centred: with 1.3
        // an eye at 0.12, 0.42 moves to 0.156, 0.435. The patch takes its form from the clay,
        // which must be finished by now.
        face.Add(
            body.Patch({at.x * young, 0.37f + (at.y - 0.37f) * young, 0.6f}, {0, 0, 1}, radii * young, color, lift));
    };
    for (float side : {-1.0f, 1.0f}) {
        patch({side * 0.12f, 0.42f}, {0.048f, 0.07f}, Ink, 0.004f);
        // Lifted higher than the eye beneath it, 0.008 against 0.004, so that the two surfaces do
        // not fight for the same depth.
        patch({side * 0.12f + 0.015f, 0.45f}, {0.016f, 0.02f}, White, 0.008f);
        patch({side * 0.2f, 0.33f}, {0.035f, 0.018f}, coat.eyes, 0.003f);
    }
    patch({0, 0.33f}, {0.04f, 0.022f}, Lerp(coat.dark, Ink, 0.6f), 0.004f);
    // A gleam on the body, not a part of the face, and so not scaled by `young`.
    face.Add(body.Patch({-0.16f, 0.58f, 0.55f}, {0, 0.3f, 1}, {0.05f, 0.03f}, White, 0.004f, 30));
    model.Add("body", {"slime"}, face);
    model.clips = SlimeMotions(model.bones);
    return model;
}

}

Model MakeSlime() {
    return Make("Slime", {Rgb(0x7BE0A8), Rgb(0xC8F7C5), Rgb(0x2F9C7C), Rgb(0x4FBF8C)}, 1);
}

Model MakePetSlime(std::string name, const Coat& coat) {
    // The face ends up at 1.3 * 0.62, about 0.81 of the monster's, on a body of 0.62.
    Model model = Make(std::move(name), coat, 1.3f);
    model.Enlarge(0.62f);
    return model;
}

}
