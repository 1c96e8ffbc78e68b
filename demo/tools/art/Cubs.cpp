/*
 * Builds a small four-legged pet as a model with bones and two motions. The constructor lays out
 * the bones; Make then meshes the body from clay, adds wings for a drake and has Motions sample
 * the poses. Each moment of a motion goes from a CubPose of plain angles through Take, which turns
 * it into placements for the bones. Body must finish the head and tail before it meshes, and puts
 * the face on the mesh afterwards. All kinds share the bone numbers and the motions; shape, colour
 * and wag differ.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Palette.h"
#include "demo/tools/art/Pets.h"

namespace engine::art {

using namespace palette;

namespace {

// Those of the right side are followed at once by those of the left.
enum CubBone {
    CubRoot,
    CubHips,
    CubChest,
    CubHead,
    CubEffect,
    CubTail,
    CubTailEnd,
    CubEar,
    // Steps of two leave room for the left bone, so side 0 is right and side 1 is left: CubForeLeg
    // is 9 and its left is 10. The loop over the legs in Body counts on fore legs, hind legs and
    // wings standing in this order.
    CubForeLeg = CubEar + 2,
    CubHindLeg = CubForeLeg + 2,
    CubWing = CubHindLeg + 2,
    CubBoneCount = CubWing + 2
};

struct CubPose {
    Vector3 body;
    float pitch = 0;
    float bend = 0;
    Vector3 head;
    // Back, and to the side.
    float ears = 0;
    float tail = 0;
    float wag = 0;
    // Fore right, fore left, hind right, hind left: forward.
    std::array<float, 4> legs{};
    // Up.
    float wings = 0;
};

class CubBody : Skeleton {
public:
    CubBody(Cub kind, const Coat& coat) : Skeleton(CubBoneCount), _kind(kind), _coat(coat) {
        Set(CubRoot, "Root", -1, {});
        // Places are measured from the model's origin, not from the parent: Body uses them
        // directly as centres.
        Set(CubHips, "Bip001", CubRoot, {0, 0.23f, -0.12f});
        Set(CubChest, "Bip001 Spine", CubHips, {0, 0.25f, 0.04f});
        Set(CubHead, "Bip001 Head", CubChest, {0, 0.37f, 0.13f});
        Set(CubEffect, "Effect_Head", CubHead, {0, 0.82f, 0.14f});
        Set(CubTail, "Tail1", CubHips, {0, 0.27f, -0.22f});
        Set(CubTailEnd, "Tail2", CubTail, IsDrake() ? Vector3{0, 0.2f, -0.42f} : Vector3{0, 0.36f, -0.36f});
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            Set(CubEar + side, side ? "Ear_L" : "Ear_R", CubHead, {x * 0.085f, 0.58f, 0.12f});
            Set(CubForeLeg + side, side ? "ForeLeg_L" : "ForeLeg_R", CubChest, {x * 0.07f, 0.2f, 0.08f});
            Set(CubHindLeg + side, side ? "HindLeg_L" : "HindLeg_R", CubHips, {x * 0.078f, 0.2f, -0.15f});
            // Cubs without wings get these bones too, so the numbering and Take stay the same for
            // all kinds.
            Set(CubWing + side, side ? "Wing_L" : "Wing_R", CubChest, {x * 0.06f, 0.34f, -0.02f});
        }
    }

    Model Make(std::string name) const {
        Model model(std::move(name));
        model.bones = bones;
        model.Add("body", {"fur"}, Body());
        // At this point the model holds only the body; the wings join after the shading.
        model.Shade(0.14f, 0.45f);
        if (IsDrake()) model.Add("body", {"fur"}, Wings());
        model.clips = Motions();
        return model;
    }

private:
    bool IsDrake() const { return _kind == Cub::Drake; }
    bool IsFox() const { return _kind == Cub::Fox; }

    Solid Body() const {
        Clay clay(0.016f);
        clay.On(CubHips, _coat.fur).Add(Ball(at[CubHips], {0.1f, 0.1f, 0.12f}));
        clay.On(CubChest, _coat.fur).Add(Ball(at[CubChest], {0.105f, 0.11f, 0.12f}), 0.05f);
        clay.On(CubChest, _coat.light).Add(Ball({0, 0.25f, 0.11f}, {0.075f, 0.09f, 0.065f}), 0.04f);
        clay.On(CubHips, _coat.light).Add(Ball({0, 0.17f, -0.06f}, {0.06f, 0.04f, 0.12f}), 0.04f);
        for (int leg = CubForeLeg; leg < CubWing; leg++) {
            // The paw below is centred at 0.04 - 0.006 = 0.034 with a half height of 0.033, so its
            // sole ends just above the ground at 0.001.
            Vector3 foot{at[leg].x, 0.04f, at[leg].z + 0.005f};
            bool sock = IsFox();
            clay.On(leg, _coat.fur).Add(Limb(at[leg], 0.052f, foot + Vector3{0, 0.05f, 0}, 0.036f), 0.03f);
            clay.On(leg, sock ? _coat.dark : _coat.light)
                .Add(Ball(foot + Vector3{0, -0.006f, 0.016f}, {0.042f, 0.033f, 0.052f}), 0.02f);
            // Goes on with the bone and dark colour chosen for the paw above, so it must directly
            // follow that call.
            if (sock) clay.Add(Limb(foot, 0.034f, foot + Vector3{0, 0.05f, 0}, 0.035f), 0.01f);
        }
        Head(clay);
        Tail(clay);
        // Everything that is to blend into the body must be in the clay by now; the face is laid
        // on later as separate patches.
        Solid solid = clay.Mesh(0.027f);
        Face(clay, solid);
        return solid;
    }

    void Head(Clay& clay) const {
        clay.On(CubHead, _coat.fur).Add(Ball({0, 0.48f, 0.16f}, {0.152f, 0.132f, 0.137f}), 0.04f);
        for (float x : {-1.0f, 1.0f}) {
            int ear = CubEar + (x < 0 ? 1 : 0);
            if (IsDrake()) {
                // Horns, and a frill on the cheeks.
                clay.On(ear, Ivory)
                    .Add(Limb({x * 0.075f, 0.57f, 0.11f}, 0.03f, {x * 0.115f, 0.68f, 0.02f}, 0.006f), 0.012f);
                clay.On(CubHead, _coat.dark)
                    .Add(Limb({x * 0.13f, 0.46f, 0.13f}, 0.03f, {x * 0.225f, 0.5f, 0.04f}, 0.006f), 0.02f);
                continue;
            }
            float wide = IsFox() ? 0.064f : 0.05f, tall = IsFox() ? 0.77f : 0.71f;
            clay.On(ear, _coat.fur)
                .Add(Limb({x * 0.087f, 0.57f, 0.14f}, wide, {x * 0.125f, tall - 0.05f, 0.11f}, 0.024f), 0.02f);
            // The pink lining is set forward so that it just breaks the surface: 0.62 + 0.42 =
            // 1.04 times the width, 4 percent beyond the front of the ear at its root.
            clay.On(ear, Lerp(Pink, _coat.light, 0.35f))
                .Add(Limb({x * 0.094f, 0.6f, 0.14f + wide * 0.62f}, wide * 0.42f, {x * 0.119f, tall - 0.07f, 0.125f},
                          0.01f),
                     0.004f);
            clay.On(ear, _coat.dark)
                .Add(Limb({x * 0.122f, tall - 0.06f, 0.11f}, 0.026f, {x * 0.132f, tall, 0.1f}, 0.006f), 0.01f);
            clay.On(CubHead, _coat.light)
                .Add(Limb({x * 0.07f, 0.43f, 0.19f}, 0.062f, {x * 0.185f, 0.415f, 0.13f}, 0.012f), 0.02f);
        }
        if (IsDrake()) {
            clay.On(CubHead, _coat.fur).Add(Ball({0, 0.445f, 0.275f}, {0.088f, 0.062f, 0.07f}), 0.04f);
            clay.On(CubHead, _coat.light).Add(Ball({0, 0.405f, 0.25f}, {0.075f, 0.035f, 0.07f}), 0.02f);
            // The spikes shrink towards the neck: from base to tip they rise 0.065, 0.049 and
            // 0.033.
            for (float z : {0.2f, 0.12f, 0.04f}) {
                clay.On(CubHead, _coat.dark)
                    .Add(Limb({0, 0.59f - 0.1f * (0.2f - z), z}, 0.024f, {0, 0.655f - 0.3f * (0.2f - z), z - 0.05f},
                              0.005f),
                         0.01f);
            }
            return;
        }
        float nose = IsFox() ? 0.35f : 0.335f;
        clay.On(CubHead, _coat.light)
            .Add(Limb({0, 0.43f, 0.25f}, 0.058f, {0, 0.425f, nose - 0.02f}, IsFox() ? 0.026f : 0.036f), 0.03f);
        clay.On(CubHead, _coat.fur).Add(Limb({0, 0.49f, 0.27f}, 0.034f, {0, 0.448f, nose - 0.02f}, 0.02f), 0.02f);
        clay.On(CubHead, Ink).Add(Ball({0, 0.45f, nose + 0.012f}, {0.022f, 0.017f, 0.015f}), 0);
    }

    void Tail(Clay& clay) const {
        Vector3 start = at[CubTail], end = at[CubTailEnd];
        if (IsDrake()) {
            clay.On(CubTail, _coat.fur).Add(Limb(start, 0.06f, end, 0.032f), 0.05f);
            clay.On(CubTailEnd, _coat.fur).Add(Limb(end, 0.032f, end + Vector3{0, 0.05f, -0.13f}, 0.014f), 0.03f);
            clay.On(CubTailEnd, _coat.dark).Add(Ball(end + Vector3{0, 0.07f, -0.17f}, {0.05f, 0.016f, 0.055f}), 0.01f);
            for (float z : {0.04f, -0.05f, -0.14f, -0.22f}) {
                // Only the spike at z = 0.04 lies over the chest and follows its bend; the other
                // three go with the hips.
                clay.On(z > 0 ? CubChest : CubHips, _coat.dark)
                    .Add(Limb({0, 0.335f, z}, 0.024f, {0, 0.395f, z - 0.04f}, 0.004f), 0.01f);
            }
            return;
        }
        // `more` stretches only what lies beyond the tail end: for a fox the tip ends 0.17 * 1.35
        // = 0.23 above that bone, otherwise 0.17 * 0.9 = 0.153.
        float thick = IsFox() ? 0.085f : 0.055f, more = IsFox() ? 1.35f : 0.9f;
        clay.On(CubTail, _coat.fur).Add(Limb(start, 0.035f, end, thick), 0.03f);
        clay.On(CubTailEnd, _coat.fur)
            .Add(Limb(end, thick, end + Vector3{0, 0.07f, -0.03f} * more, thick * 0.8f), 0.03f);
        clay.On(CubTailEnd, _coat.light)
            .Add(Limb(end + Vector3{0, 0.1f, -0.035f} * more, thick * 0.68f, end + Vector3{0, 0.17f, -0.02f} * more,
                      0.008f),
                 0.02f);
    }

    void Face(const Clay& clay, Solid& solid) const {
        for (float x : {-1.0f, 1.0f}) {
            Vector3 eye{x * 0.072f, 0.5f, 0.36f}, out{x * 0.3f, 0.06f, 1};
            float roll = x * (IsFox() ? 14.0f : 4.0f);
            auto patch = [&](Vector3 shift, Vector2 radii, Color color, float lift) {
                solid.Add(clay.Patch(eye + shift, out, radii, color, lift, roll));
            };
            // From rim to iris, pupil and gleam the lift grows by 0.0015 at a time, so the layers
            // do not coincide and flicker.
            patch({}, {0.03f, 0.04f}, Ink, 0.002f);
            patch({0, -0.003f, 0}, {0.024f, 0.032f}, _coat.eyes, 0.0035f);
            patch({0, 0.002f, 0}, {IsDrake() ? 0.008f : 0.015f, 0.025f}, Ink, 0.005f);
            // The shift is not mirrored: the gleams sit on the same side of both eyes, as from one
            // light.
            patch({0.008f, 0.014f, 0}, {0.009f, 0.01f}, White, 0.0065f);
            patch({-0.009f, -0.014f, 0}, {0.004f, 0.005f}, White, 0.0065f);
            if (IsDrake()) {
                solid.Add(clay.Patch({x * 0.03f, 0.465f, 0.42f}, {0, 0.2f, 1}, {0.008f, 0.006f}, Ink, 0.002f));
            }
        }
    }

    Solid Wings() const {
        Solid solid;
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            Vector3 shoulder = at[CubWing + side];
            // `right` means outwards on either side, as x mirrors it, so one set of numbers serves
            // both wings.
            auto out = [&](float right, float up, float front) { return shoulder + Vector3{x * right, up, front}; };
            solid.Add(SpreadWing(CubWing + side, shoulder, out(0.13f, 0.15f, -0.05f),
                                 {out(0.02f, -0.03f, -0.15f), out(0.17f, -0.01f, -0.2f), out(0.29f, 0.06f, -0.17f),
                                  out(0.35f, 0.2f, -0.1f)},
                                 _coat));
        }
        return solid;
    }

    std::vector<Placement> Take(const CubPose& pose) const {
        Bending body(*this);
        auto pitch = [](float degrees) { return Quaternion::About({1, 0, 0}, degrees); };
        // Turns are given in model space, so a child's turn starts with that of its parent: chest
        // contains hips, and head contains chest.
        Quaternion hips = pitch(pose.pitch), chest = hips * pitch(pose.bend);
        body.Turn(CubRoot, {});
        body.Turn(CubHips, hips, pose.body);
        body.Turn(CubChest, chest);
        Quaternion head = chest * Quaternion::Euler(pose.head);
        body.Turn(CubHead, head);
        body.Follow(CubEffect);
        body.Turn(CubTail, hips * Quaternion::Euler({pose.tail, pose.wag, 0}));
        // Starts from the hips again, not from the tail, so 1.6 and 2 are totals: a wag of 10
        // turns the tail by 10 and its end by 20 degrees.
        body.Turn(CubTailEnd, hips * Quaternion::Euler({pose.tail * 1.6f, pose.wag * 2, 0}));
        for (int side : {0, 1}) {
            float x = side ? -1.0f : 1.0f;
            body.Turn(CubEar + side, head * Quaternion::Euler({-pose.ears, 0, x * -pose.ears * 0.4f}));
            // The legs leave out the turn of the hips, so they keep their own swing when the body
            // pitches. The minus is there because the pose counts forward as positive.
            body.Turn(CubForeLeg + side, pitch(-pose.legs[side]));
            body.Turn(CubHindLeg + side, pitch(-pose.legs[2 + side]));
            body.Turn(CubWing + side, chest * Quaternion::About({0, 0, 1}, x * pose.wings));
        }
        return body.Placements();
    }

    std::vector<Clip> Motions() const {
        auto play = [&](const char* name, float length, const std::function<CubPose(float)>& poseAt) {
            // Refers to poseAt, which lives only for this call, so Animate has to use the function
            // before it returns.
            return Animate(name, length, bones, [&](float t, std::vector<Placement>& body) { body = Take(poseAt(t)); });
        };
        float wag = IsDrake() ? 8.0f : IsFox() ? 10.0f : 16.0f;
        return {
            // It looks around, and tilts its head at what it sees.
            play("WAIT", 4,
                 [=](float t) {
                     // t runs from 0 to 1 over the clip. Breath and wag complete whole cycles, 4
                     // and 8, and the bumps begin and end within the clip, so the last pose meets
                     // the first.
                     float breath = std::sin(t * 8 * Pi), tilt = Bump(t, 0.3f, 0.42f, 0.62f);
                     CubPose pose;
                     pose.body = {0, 0.004f * breath, 0};
                     pose.bend = -1.2f * breath;
                     pose.head = {1.5f * breath - 4 * tilt, 16 * Bump(t, 0.68f, 0.78f, 0.94f) - 6 * tilt, 13 * tilt};
                     pose.ears = 16 * (Bump(t, 0.12f, 0.14f, 0.17f) + Bump(t, 0.17f, 0.19f, 0.22f)) - 6 * tilt;
                     pose.wag = wag * std::sin(t * 2 * Pi * 8);
                     pose.tail = 3 * breath;
                     pose.wings = 4 * breath + 24 * Bump(t, 0.82f, 0.88f, 0.96f);
                     return pose;
                 }),
            // Both fore legs and both hind legs go nearly together: it bounds.
            play("RUN", 0.47f,
                 [=](float t) {
                     // `later` delays a wave by a share of the stride: 0.1 is 0.047 seconds.
                     auto wave = [&](float later) { return std::sin((t - later) * 2 * Pi); };
                     CubPose pose;
                     // The height goes from 0 to 0.07 and not below the rest height, which would
                     // push the paws into the ground.
                     pose.body = {0, 0.035f + 0.035f * wave(0.1f), 0};
                     pose.pitch = 7 * wave(0.32f);
                     pose.bend = -12 * wave(0.3f);
                     pose.head = {9 * wave(0.42f), 0, 0};
                     pose.ears = 22 + 14 * wave(0.3f);
                     pose.tail = -14 + 12 * wave(0.45f);
                     pose.legs = {46 * wave(0), 46 * wave(0.1f), -46 * wave(0.08f), -46 * wave(0.18f)};
                     pose.wings = 18 + 34 * wave(0.2f);
                     return pose;
                 }),
        };
    }

    Cub _kind;
    Coat _coat;
};

}

Model MakeCub(std::string name, Cub kind, const Coat& coat) {
    return CubBody(kind, coat).Make(std::move(name));
}

}
