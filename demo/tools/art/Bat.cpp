#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

enum BatBone { BatRoot, BatBody, BatHead, BatEffect, Wing, WingEnd = Wing + 2, BatBoneCount = WingEnd + 2 };

struct BatPose {
    Vector3 at;
    Vector3 turn;
    // Both wings up, and their ends against them.
    float wings = 0;
    float ends = 0;
};

}

Model MakeBat() {
    Model model("Bat");
    std::vector<Vector3> at(BatBoneCount);
    model.bones.resize(BatBoneCount);
    auto set = [&](int bone, const char* name, int parent, Vector3 position) {
        at[bone] = position;
        model.bones[bone] = {name, parent, {parent < 0 ? position : position - at[parent]}};
    };
    set(BatRoot, "Root", -1, {});
    set(BatBody, "Bip001", BatRoot, {0, 1.3f, 0});
    set(BatHead, "Bip001 Head", BatBody, {0, 1.42f, 0.06f});
    set(BatEffect, "Effect_Head", BatHead, {0, 1.85f, 0.04f});
    for (int side : {0, 1}) {
        float x = side ? -1.0f : 1.0f;
        set(Wing + side, side ? "Wing_L" : "Wing_R", BatBody, {x * 0.14f, 1.4f, -0.04f});
        set(WingEnd + side, side ? "WingEnd_L" : "WingEnd_R", Wing + side, {x * 0.56f, 1.5f, -0.06f});
    }

    const Color fur = Rgb(0x5A4066), light = Rgb(0x8A6A8E), skin = Rgb(0x7E3A55), bone = Rgb(0x3B2A45);
    Clay body(0.04f);
    body.On(BatBody, fur).Add(Ball(at[BatBody], {0.17f, 0.2f, 0.16f}));
    body.On(BatBody, light).Add(Ball(at[BatBody] + Vector3{0, 0, 0.08f}, {0.11f, 0.14f, 0.1f}), 0.03f);
    body.On(BatHead, fur).Add(Ball(at[BatHead] + Vector3{0, 0.06f, 0.04f}, {0.14f, 0.12f, 0.12f}), 0.05f);
    for (float x : {-1.0f, 1.0f}) {
        body.On(BatHead, fur)
            .Add(Limb(at[BatHead] + Vector3{x * 0.08f, 0.12f, 0.02f}, 0.05f, at[BatHead] + Vector3{x * 0.15f, 0.32f, 0},
                      0.008f),
                 0.02f);
        body.On(BatBody, bone)
            .Add(Limb(at[BatBody] + Vector3{x * 0.06f, -0.16f, 0.02f}, 0.03f,
                      at[BatBody] + Vector3{x * 0.07f, -0.28f, 0.06f}, 0.015f),
                 0.02f);
    }
    Solid solid = body.Mesh(0.05f);
    for (float x : {-1.0f, 1.0f}) {
        Vector3 eye = at[BatHead] + Vector3{x * 0.055f, 0.075f, 0.3f};
        solid.Add(body.Patch(eye, {0, 0, 1}, {0.032f, 0.026f}, Gold, 0.004f, x * 20));
        solid.Add(body.Patch(eye, {0, 0, 1}, {0.009f, 0.02f}, Ink, 0.007f));
        solid.Add(Turned({{0, 0}, {0.014f, 0.045f}, {0, 0.05f}}, 5, White)
                      .Place(at[BatHead] + Vector3{x * 0.035f, -0.035f, 0.15f})
                      .Bind(BatHead));
    }
    for (int side : {0, 1}) {
        float x = side ? -1.0f : 1.0f;
        // Skin between the shoulder, the arm and three fingers; it is seen from both sides.
        const Vector3 shoulder = at[Wing + side], elbow = at[WingEnd + side];
        const Vector3 tips[] = {shoulder + Vector3{x * -0.02f, -0.3f, -0.04f},
                                {x * 0.42f, 1.0f, -0.1f},
                                {x * 0.82f, 1.05f, -0.12f},
                                {x * 1.14f, 1.42f, -0.08f}};
        auto skinAt = [&](Vector3 a, Vector3 b, Vector3 c, int one, int two, int three) {
            for (bool back : {false, true}) {
                Solid flap;
                if ((x > 0) == back)
                    flap.Face({a, b, c}, skin);
                else
                    flap.Face({a, c, b}, skin);
                size_t corner = 0;
                for (int follows : {one, (x > 0) == back ? two : three, (x > 0) == back ? three : two}) {
                    flap.vertices[corner].bones = {static_cast<uint8_t>(follows)};
                    flap.vertices[corner].color = corner == 0 ? light : skin;
                    corner++;
                }
                solid.Add(flap);
            }
        };
        auto notch = [](Vector3 a, Vector3 b, Vector3 to) { return Lerp((a + b) / 2, to, 0.24f); };
        Vector3 inner = notch(tips[0], tips[1], elbow), middle = notch(tips[1], tips[2], elbow),
                outer = notch(tips[2], tips[3], elbow);
        skinAt(shoulder, inner, tips[0], Wing + side, Wing + side, BatBody);
        skinAt(shoulder, elbow, inner, Wing + side, WingEnd + side, Wing + side);
        skinAt(elbow, tips[1], inner, WingEnd + side, WingEnd + side, Wing + side);
        skinAt(elbow, middle, tips[1], WingEnd + side, WingEnd + side, WingEnd + side);
        skinAt(elbow, tips[2], middle, WingEnd + side, WingEnd + side, WingEnd + side);
        skinAt(elbow, outer, tips[2], WingEnd + side, WingEnd + side, WingEnd + side);
        skinAt(elbow, tips[3], outer, WingEnd + side, WingEnd + side, WingEnd + side);
        auto spar = [&](Vector3 from, Vector3 to, float thick, int follows) {
            solid.Add(Tube({{from, {thick, thick}, bone}, {to, {thick * 0.4f, thick * 0.4f}, bone}}, 4).Bind(follows));
        };
        spar(shoulder, elbow, 0.022f, Wing + side);
        for (size_t i = 1; i < 4; i++) spar(elbow, tips[i], 0.014f, WingEnd + side);
    }
    model.Add("body", {"fur"}, solid);
    model.Shade(0.25f, 0.4f);

    auto play = [&](const char* name, float length, const std::function<BatPose(float)>& poseAt) {
        model.clips.push_back(Animate(name, length, model.bones, [&](float t, std::vector<Placement>& body) {
            BatPose pose = poseAt(t);
            body[BatBody].position += pose.at;
            body[BatBody].rotation = Quaternion::Euler(pose.turn);
            body[BatHead].rotation = Quaternion::Euler(pose.turn * -0.6f);
            for (int side : {0, 1}) {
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
        pose.at = {0, -1.16f * fall * fall + 0.06f * Bump(t, 0.55f, 0.64f, 0.74f), 0};
        pose.turn = {-82 * fall, 0, 20 * fall};
        pose.wings = 46 * Bump(t, 0, 0.3f, 0.6f) - 4 * fall;
        pose.ends = 30 * Bump(t, 0, 0.35f, 0.6f);
        return pose;
    });
    play("SPAWN", 0.9f, [=](float t) {
        BatPose pose = flap(t, 2, 36);
        pose.at.y += 0.9f * (1 - Between(t, 0, 0.8f));
        return pose;
    });
    return model;
}

}
