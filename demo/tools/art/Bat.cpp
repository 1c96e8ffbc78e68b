/*
 * Builds the bat monster: its skeleton, its skin and its clips. MakeBat takes the joints from
 * Bones, shapes the body in clay and the wings from flat triangles around them, and binds each
 * part to the bone it follows. Motions then describes each clip as a function from time to a
 * BatPose, which play turns into bone placements through Animate. The bone numbers tie these steps
 * together, so the enum, Bones and the code that moves the bones must agree.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// Wing and WingEnd each take two numbers, the right at +0 and the left at +1, hence the steps of
// 2. That makes 4 and 5, then 6 and 7, and 8 bones in all.
enum BatBone { BatRoot, BatBody, BatHead, BatEffect, Wing, WingEnd = Wing + 2, BatBoneCount = WingEnd + 2 };

// A departure from rest, with angles in degrees. Zero everywhere is the bat as modelled.
struct BatPose {
    Vector3 at;
    Vector3 turn;
    // Both wings up, and their ends against them.
    float wings = 0;
    float ends = 0;
};

constexpr Color Fur = Rgb(0x5A4066);
constexpr Color Light = Rgb(0x8A6A8E);
constexpr Color Skin = Rgb(0x7E3A55);
constexpr Color Dark = Rgb(0x3B2A45);

Skeleton Bones() {
    Skeleton bat(BatBoneCount);
    bat.Set(BatRoot, "Root", -1, {});
    bat.Set(BatBody, "Bip001", BatRoot, {0, 1.3f, 0});
    bat.Set(BatHead, "Bip001 Head", BatBody, {0, 1.42f, 0.06f});
    bat.Set(BatEffect, "Effect_Head", BatHead, {0, 1.85f, 0.04f});
    for (int side : {0, 1}) {
        float x = side ? -1.0f : 1.0f;
        // Joints are given from the model's origin, not from the parent: the wing's end at 0.56
        // lies 0.42 beyond its root at 0.14.
        bat.Set(Wing + side, side ? "Wing_L" : "Wing_R", BatBody, {x * 0.14f, 1.4f, -0.04f});
        bat.Set(WingEnd + side, side ? "WingEnd_L" : "WingEnd_R", Wing + side, {x * 0.56f, 1.5f, -0.06f});
    }
    return bat;
}

Solid Body(const std::vector<Vector3>& at) {
    Clay body(0.04f);
    body.On(BatBody, Fur).Add(Ball(at[BatBody], {0.17f, 0.2f, 0.16f}));
    body.On(BatBody, Light).Add(Ball(at[BatBody] + Vector3{0, 0, 0.08f}, {0.11f, 0.14f, 0.1f}), 0.03f);
    body.On(BatHead, Fur).Add(Ball(at[BatHead] + Vector3{0, 0.06f, 0.04f}, {0.14f, 0.12f, 0.12f}), 0.05f);
    for (float x : {-1.0f, 1.0f}) {
        body.On(BatHead, Fur)
            .Add(Limb(at[BatHead] + Vector3{x * 0.08f, 0.12f, 0.02f}, 0.05f, at[BatHead] + Vector3{x * 0.15f, 0.32f, 0},
                      0.008f),
                 0.02f);
        body.On(BatBody, Dark)
            .Add(Limb(at[BatBody] + Vector3{x * 0.06f, -0.16f, 0.02f}, 0.03f,
                      at[BatBody] + Vector3{x * 0.07f, -0.28f, 0.06f}, 0.015f),
                 0.02f);
    }
    Solid solid = body.Mesh(0.05f);
    // Eyes are laid on the finished clay, so they come after the mesh. The pupil is lifted by
    // 0.007 against 0.004 for the iris and thus stays in front of it.
    for (float x : {-1.0f, 1.0f}) {
        Vector3 eye = at[BatHead] + Vector3{x * 0.055f, 0.075f, 0.3f};
        solid.Add(body.Patch(eye, {0, 0, 1}, {0.032f, 0.026f}, Gold, 0.004f, x * 20));
        solid.Add(body.Patch(eye, {0, 0, 1}, {0.009f, 0.02f}, Ink, 0.007f));
        solid.Add(Turned({{0, 0}, {0.014f, 0.045f}, {0, 0.05f}}, 5, White)
                      .Place(at[BatHead] + Vector3{x * 0.035f, -0.035f, 0.15f})
                      .Bind(BatHead));
    }
    return solid;
}

Solid WingOn(int side, const std::vector<Vector3>& at) {
    struct Corner {
        Vector3 position;
        int bone;
    };
    Solid solid;
    float x = side ? -1.0f : 1.0f;
    int near = Wing + side, far = WingEnd + side;
    Corner shoulder{at[near], near}, elbow{at[far], far};
    // The first tip is where the skin joins the body, and the other three are fingers. These are
    // places in the model too, so x mirrors them for the left wing.
    const Vector3 tips[] = {at[near] + Vector3{x * -0.02f, -0.3f, -0.04f},
                            {x * 0.42f, 1.0f, -0.1f},
                            {x * 0.82f, 1.05f, -0.12f},
                            {x * 1.14f, 1.42f, -0.08f}};

    // Skin between the shoulder, the arm and three fingers; it is seen from both sides.
    auto stretch = [&](Corner middle, Corner a, Corner b) {
        Solid flap;
        flap.Face({middle.position, a.position, b.position}, Skin);
        flap.vertices[0].color = Light;
        // Each corner follows its own bone, so the skin stretches between them as the wing folds.
        for (size_t i = 0; i < 3; i++)
            flap.vertices[i].bones = {static_cast<uint8_t>(std::array{middle, a, b}[i].bone)};
        solid.Add(flap);
        // The second copy has its winding and normals turned round. As both sides exist, the order
        // of corners does not matter, nor does the mirroring of the left wing.
        std::swap(flap.indices[1], flap.indices[2]);
        for (Vertex& vertex : flap.vertices) vertex.normal = -vertex.normal;
        solid.Add(flap);
    };
    // Halfway between two tips, then 24% of the way to the elbow, which scallops the edge. It
    // reads the next tip as well, so 2 is the last finger it may be given.
    auto notch = [&](size_t finger) { return Lerp((tips[finger] + tips[finger + 1]) / 2, elbow.position, 0.24f); };
    Corner inner{notch(0), near};
    // The innermost tip is held by the body, so the wing stays attached there while it beats.
    stretch(shoulder, inner, {tips[0], BatBody});
    stretch(shoulder, elbow, inner);
    stretch(elbow, {tips[1], far}, inner);
    for (size_t finger : {1, 2}) {
        stretch(elbow, {notch(finger), far}, {tips[finger], far});
        stretch(elbow, {tips[finger + 1], far}, {notch(finger), far});
    }

    auto spar = [&](Vector3 from, Vector3 to, float thick, int follows) {
        solid.Add(Tube({{from, {thick, thick}, Dark}, {to, {thick * 0.4f, thick * 0.4f}, Dark}}, 4).Bind(follows));
    };
    spar(shoulder.position, elbow.position, 0.022f, near);
    for (size_t i = 1; i < 4; i++) spar(elbow.position, tips[i], 0.014f, far);
    return solid;
}

std::vector<Clip> Motions(const std::vector<Bone>& bones) {
    std::vector<Clip> clips;
    auto play = [&](const char* name, float length, const std::function<BatPose(float)>& poseAt) {
        clips.push_back(Animate(name, length, bones, [&](float t, std::vector<Placement>& body) {
            BatPose pose = poseAt(t);
            // The offset adds to the rest position, while the rotations below replace those of
            // rest.
            body[BatBody].position += pose.at;
            body[BatBody].rotation = Quaternion::Euler(pose.turn);
            // The head takes back 60% of the body's turn, so it keeps looking ahead: a pitch of 24
            // leaves it at about 10.
            body[BatHead].rotation = Quaternion::Euler(pose.turn * -0.6f);
            for (int side : {0, 1}) {
                // The left wing turns the other way, so a positive angle lifts both.
                float up = side ? -1.0f : 1.0f;
                body[Wing + side].rotation = Quaternion::About({0, 0, 1}, up * pose.wings);
                body[WingEnd + side].rotation = Quaternion::About({0, 0, 1}, up * pose.ends);
            }
        }));
    };
    // The ends of the wings come after the rest, and the body rises as they go down.
    auto flap = [](float t, float beats, float reach) {
        float phase = t * beats * 2 * Pi;
        BatPose pose;
        pose.wings = reach * std::sin(phase);
        pose.ends = reach * 0.8f * std::sin(phase - 1.2f) - 8;
        pose.at.y = -0.05f * std::sin(phase - 0.5f);
        return pose;
    };
    play("WAIT", 1.2f, [=](float t) { return flap(t, 2, 34); });
    play("RUN", 0.9f, [=](float t) {
        BatPose pose = flap(t, 2, 42);
        pose.turn = {24, 0, 0};
        return pose;
    });
    play("ATTACK1", 0.9f, [=](float t) {
        BatPose pose = flap(t, 2, 30);
        // It draws back and up until 0.25, then dives to its furthest at 0.5. The dive starts at
        // 0.32, before the drawing back ends at 0.4, so the two blend without a stop.
        float back = Bump(t, 0, 0.25f, 0.4f), dive = Bump(t, 0.32f, 0.5f, 1);
        pose.at += {0, 0.2f * back - 0.35f * dive, -0.15f * back + 0.6f * dive};
        pose.turn = {-25 * back + 40 * dive, 0, 0};
        return pose;
    });
    play("ATTACK2", 1, [=](float t) {
        BatPose pose = flap(t, 3, 26);
        float wide = Bump(t, 0.1f, 0.4f, 0.9f);
        pose.turn = {-34 * wide, 0, 0};
        pose.wings += 30 * wide;
        return pose;
    });
    play("DAMAGE", 0.4f, [=](float t) {
        BatPose pose = flap(t, 1, 30);
        float hit = Bump(t, 0, 0.3f, 1);
        pose.at += Vector3{0.05f, -0.1f, -0.2f} * hit;
        pose.turn = {-30 * hit, 20 * hit, 14 * hit};
        return pose;
    });
    play("DEAD", 1.1f, [](float t) {
        float fall = Between(t, 0.05f, 0.55f);
        BatPose pose;
        // Squaring makes the fall speed up. The body drops from 1.3 to 0.14 above the ground, then
        // hops by 0.06 around 0.64. The fall stays at 1 afterwards, so the bat remains lying.
        pose.at = {0, -1.16f * fall * fall + 0.06f * Bump(t, 0.55f, 0.64f, 0.74f), 0};
        pose.turn = {-82 * fall, 0, 20 * fall};
        pose.wings = 46 * Bump(t, 0, 0.3f, 0.6f) - 4 * fall;
        pose.ends = 30 * Bump(t, 0, 0.35f, 0.6f);
        return pose;
    });
    play("SPAWN", 0.9f, [=](float t) {
        BatPose pose = flap(t, 2, 36);
        // Starts 0.9 higher and has sunk to its place at 0.8 of the clip.
        pose.at.y += 0.9f * (1 - Between(t, 0, 0.8f));
        return pose;
    });
    return clips;
}

}

Model MakeBat() {
    Skeleton skeleton = Bones();
    Model model("Bat");
    model.bones = skeleton.bones;
    model.Add("body", {"fur"}, Body(skeleton.at).Add(WingOn(0, skeleton.at)).Add(WingOn(1, skeleton.at)));
    model.Shade(0.25f, 0.4f);
    // Needs the bones set above, as each frame starts from their rest placements.
    model.clips = Motions(model.bones);
    return model;
}

}
