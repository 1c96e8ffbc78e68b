/*
 * Builds the wolf: its skeleton, a skin of soft shapes around the bones, and its motions. The
 * constructor places the bones at rest, and both the fur and the poses start from those places. A
 * motion is a function from time to a WolfPose, a handful of angles and shifts. Play hands it to
 * Animate, and Take turns each pose into placements for the bones, with the legs reaching for
 * where the paws should be.
 */
#include "demo/tools/art/Animate.h"
#include "demo/tools/art/Bending.h"
#include "demo/tools/art/Clay.h"
#include "demo/tools/art/Monsters.h"
#include "demo/tools/art/Palette.h"

namespace engine::art {

using namespace palette;

namespace {

// The legs of the right side are followed at once by those of the left.
enum WolfBone {
    WolfRoot,
    WolfHips,
    WolfSpine,
    WolfChest,
    WolfNeck,
    WolfHead,
    WolfJaw,
    WolfEffect,
    WolfTail,
    WolfTailEnd,
    ForeLeg,
    // Steps of 2 leave room for the left leg, so bone + side finds either one: ForeLeg is 10 on
    // the right and 11 on the left, and ForeShin starts at 12. A new bone before ForeLeg shifts
    // these along, but one put between the legs would break the pairs.
    ForeShin = ForeLeg + 2,
    ForePaw = ForeShin + 2,
    HindLeg = ForePaw + 2,
    HindShin = HindLeg + 2,
    HindPaw = HindShin + 2,
    WolfBoneCount = HindPaw + 2
};

// Shifts are in units of the model and angles in degrees. With all of them at 0 the wolf stands as
// the constructor placed it, so a motion sets only what it moves.
struct WolfPose {
    Vector3 body;
    // Above 0 the nose goes down, and below 0 the front rises, as when it rears at -32.
    float pitch = 0;
    // The chest takes all of this on top of the hips, and the spine half, which spreads the curve
    // over the back.
    float bend = 0;
    float neck = 0;
    // Added to the neck's angle: a neck at 26 and a head at -28 leave the head only 2 degrees from
    // the line of the chest.
    float head = 0;
    float jaw = 0;
    float tail = 0;
    float turn = 0;
    float roll = 0;
    // Fore right, fore left, hind right, hind left: from where they stand.
    std::array<Vector3, 4> paws;
};

class Wolf : Skeleton {
public:
    Wolf() : Skeleton(WolfBoneCount) {
        Set(WolfRoot, "Root", -1, {});
        // Places are measured from the origin of the model, not from the parent bone, so the
        // height of a paw, 0.07, is its height above the ground.
        Set(WolfHips, "Bip001", WolfRoot, {0, 0.72f, -0.42f});
        Set(WolfSpine, "Bip001 Spine", WolfHips, {0, 0.75f, -0.12f});
        Set(WolfChest, "Chest", WolfSpine, {0, 0.75f, 0.18f});
        Set(WolfNeck, "Bip001 Neck", WolfChest, {0, 0.82f, 0.38f});
        Set(WolfHead, "Bip001 Head", WolfNeck, {0, 0.96f, 0.6f});
        Set(WolfJaw, "Jaw", WolfHead, {0, 0.9f, 0.65f});
        Set(WolfEffect, "Effect_Head", WolfHead, {0, 1.36f, 0.62f});
        Set(WolfTail, "Tail1", WolfHips, {0, 0.76f, -0.58f});
        Set(WolfTailEnd, "Tail2", WolfTail, {0, 0.68f, -0.84f});
        for (int side : {0, 1}) {
            // The right side is at +x and comes first, matching the order of the bones and of the
            // paws in a pose.
            float x = side ? -1.0f : 1.0f;
            Set(ForeLeg + side, side ? "ForeLeg_L" : "ForeLeg_R", WolfChest, {x * 0.12f, 0.64f, 0.26f});
            Set(ForeShin + side, side ? "ForeShin_L" : "ForeShin_R", ForeLeg + side, {x * 0.13f, 0.36f, 0.21f});
            Set(ForePaw + side, side ? "ForePaw_L" : "ForePaw_R", ForeShin + side, {x * 0.13f, 0.07f, 0.25f});
            Set(HindLeg + side, side ? "HindLeg_L" : "HindLeg_R", WolfHips, {x * 0.11f, 0.64f, -0.42f});
            Set(HindShin + side, side ? "HindShin_L" : "HindShin_R", HindLeg + side, {x * 0.13f, 0.36f, -0.35f});
            Set(HindPaw + side, side ? "HindPaw_L" : "HindPaw_R", HindShin + side, {x * 0.13f, 0.07f, -0.5f});
        }
    }

    Model Make() const {
        Model model("Wolf");
        model.bones = bones;
        model.Add("body", {"fur"}, Fur());
        model.Shade(0.3f, 0.5f);
        model.clips = Motions();
        return model;
    }

private:
    Solid Fur() const {
        const Color back = Rgb(0x46505F), side = Rgb(0x8A93A1), belly = Rgb(0xE0DFDB), dark = Rgb(0x2F3642);
        // Offsets start at a bone's place at rest, so moving a bone in the constructor takes its
        // flesh along.
        auto by = [&](int bone, float x, float y, float z) { return at[bone] + Vector3{x, y, z}; };
        Clay fur(0.03f);
        fur.On(WolfHips, side).Add(Ball(by(WolfHips, 0, -0.02f, 0), {0.16f, 0.18f, 0.23f}));
        fur.On(WolfSpine, side).Add(Ball(by(WolfSpine, 0, -0.02f, 0.02f), {0.15f, 0.165f, 0.26f}), 0.08f);
        fur.On(WolfChest, side).Add(Ball(by(WolfChest, 0, -0.02f, 0.05f), {0.2f, 0.23f, 0.24f}), 0.08f);
        fur.On(WolfHips, back)
            .Add(Limb(by(WolfHips, 0, 0.1f, -0.06f), 0.09f, by(WolfSpine, 0, 0.09f, 0), 0.09f), 0.05f);
        fur.On(WolfChest, back)
            .Add(Limb(by(WolfSpine, 0, 0.1f, 0), 0.09f, by(WolfChest, 0, 0.14f, 0.06f), 0.13f), 0.05f);
        // The ruff around the neck.
        fur.On(WolfNeck, back)
            .Add(Limb(by(WolfChest, 0, 0.1f, 0.14f), 0.17f, by(WolfHead, 0, 0.02f, -0.08f), 0.14f), 0.06f);
        fur.On(WolfNeck, belly)
            .Add(Limb(by(WolfChest, 0, -0.08f, 0.2f), 0.14f, by(WolfHead, 0, -0.08f, -0.02f), 0.1f), 0.05f);
        fur.On(WolfHead, side).Add(Ball(by(WolfHead, 0, 0, 0), {0.14f, 0.13f, 0.14f}), 0.03f);
        fur.On(WolfHead, back)
            .Add(Limb(by(WolfHead, 0, 0.05f, 0.02f), 0.09f, by(WolfHead, 0, 0.005f, 0.17f), 0.055f), 0.03f);
        fur.On(WolfHead, side)
            .Add(Limb(by(WolfHead, 0, -0.01f, 0.1f), 0.07f, by(WolfHead, 0, -0.03f, 0.28f), 0.045f), 0.03f);
        fur.On(WolfHead, Ink).Add(Ball(by(WolfHead, 0, -0.005f, 0.325f), {0.028f, 0.024f, 0.022f}), 0);
        fur.On(WolfJaw, belly)
            .Add(Limb(by(WolfJaw, 0, -0.015f, 0.02f), 0.055f, by(WolfJaw, 0, -0.03f, 0.2f), 0.03f), 0.012f);
        // The ears narrow from 0.048 to 0.008 at the tip, and the tufts at the cheeks sweep
        // outward, down and back.
        for (float x : {-1.0f, 1.0f}) {
            fur.On(WolfHead, dark)
                .Add(Limb(by(WolfHead, x * 0.075f, 0.08f, -0.03f), 0.048f, by(WolfHead, x * 0.11f, 0.24f, -0.05f),
                          0.008f),
                     0.015f);
            fur.On(WolfHead, belly)
                .Add(Limb(by(WolfHead, x * 0.08f, -0.05f, 0.03f), 0.06f, by(WolfHead, x * 0.17f, -0.12f, -0.06f),
                          0.012f),
                     0.03f);
        }
        fur.On(WolfTail, back).Add(Limb(at[WolfTail], 0.05f, at[WolfTailEnd], 0.09f), 0.05f);
        fur.On(WolfTailEnd, dark)
            .Add(Limb(at[WolfTailEnd], 0.09f, at[WolfTailEnd] + Vector3{0, -0.1f, -0.2f}, 0.02f), 0.04f);
        for (int of : {0, 1}) {
            // Thigh, shin and paw hang on their own bones, and the shapes meet at the joints, so
            // that the skin bends there. The upper limb starts 0.03 above its joint to sink into
            // the body.
            auto leg = [&](int upper, int shin, int paw, float thick) {
                fur.On(upper + of, side)
                    .Add(Limb(at[upper + of] + Vector3{0, 0.03f, 0}, thick, at[shin + of], 0.062f), 0.05f);
                fur.On(shin + of, side).Add(Limb(at[shin + of], 0.058f, at[paw + of], 0.042f), 0.02f);
                fur.On(paw + of, dark)
                    .Add(Ball(at[paw + of] + Vector3{0, -0.025f, 0.035f}, {0.062f, 0.05f, 0.085f}), 0.02f);
            };
            leg(ForeLeg, ForeShin, ForePaw, 0.085f);
            leg(HindLeg, HindShin, HindPaw, 0.11f);
        }
        // The eyes come after this, since they are patches laid on the finished surface and not
        // part of the clay.
        Solid solid = fur.Mesh(0.052f);
        for (float x : {-1.0f, 1.0f}) {
            Vector3 eye = at[WolfHead] + Vector3{x * 0.066f, 0.04f, 0.24f};
            solid.Add(fur.Patch(eye, {x * 0.3f, 0.1f, 1}, {0.03f, 0.015f}, Ink, 0.003f, x * 30));
            // The gold is smaller than the ink, which leaves a dark rim, and takes 0.006 where the
            // ink takes 0.003, to lie in front of it.
            solid.Add(fur.Patch(eye, {x * 0.3f, 0.1f, 1}, {0.019f, 0.009f}, Gold, 0.006f, x * 30));
        }
        return solid;
    }

    std::vector<Placement> Take(const WolfPose& pose) const {
        Bending body(*this);
        auto pitch = [](float degrees) { return Quaternion::About({1, 0, 0}, degrees); };
        // Turns are given in the space of the model, not relative to the parent, so each bone
        // below multiplies in the turn of the one that carries it.
        Quaternion hips = Quaternion::Euler({pose.pitch, pose.turn, pose.roll});
        Quaternion chest = hips * pitch(pose.bend);
        body.Turn(WolfRoot, {});
        body.Turn(WolfHips, hips, pose.body);
        body.Turn(WolfSpine, hips * pitch(pose.bend / 2));
        body.Turn(WolfChest, chest);
        body.Turn(WolfNeck, chest * pitch(pose.neck));
        body.Turn(WolfHead, chest * pitch(pose.neck + pose.head));
        // This reads the head's turn, so the head has to be turned first.
        body.Turn(WolfJaw, body.TurnOf(WolfHead) * pitch(pose.jaw));
        body.Follow(WolfEffect);
        body.Turn(WolfTail, hips * pitch(pose.tail));
        body.Turn(WolfTailEnd, hips * pitch(pose.tail * 1.6f));
        for (int i = 0; i < 4; i++) {
            bool fore = i < 2;
            int side = i % 2, upper = (fore ? ForeLeg : HindLeg) + side, shin = (fore ? ForeShin : HindShin) + side;
            int paw = (fore ? ForePaw : HindPaw) + side;
            // Fore legs bend back, hind legs forward.
            Vector3 pole{0, 0, fore ? -1.0f : 1.0f};
            // The target is the paw's place at rest plus its shift, regardless of the body. When
            // the body sinks or tilts, the paws stay planted and the knees give way. The hips and
            // chest must be turned before this, as they carry the upper ends of the legs.
            body.Reach(upper, shin, paw, at[paw] + pose.paws[i], hips * pole, pole);
            // Without the hips' turn a paw on the ground stays flat. Lifted, it tips by 200
            // degrees per unit: 0.1 gives 20 degrees, and from 0.3 on it stays at 60.
            body.Turn(paw, pitch(std::clamp(pose.paws[i].y * 200, 0.0f, 60.0f)));
        }
        return body.Placements();
    }

    Clip Play(const char* name, float length, const std::function<WolfPose(float)>& poseAt) const {
        return Animate(name, length, bones, [&](float t, std::vector<Placement>& body) { body = Take(poseAt(t)); });
    }

    // Each paw is on the ground for `grounded` of the time.
    Clip Go(const char* name, float length, float stride, float lift, float grounded, std::array<float, 4> starts,
            float bounce) const {
        return Play(name, length, [=](float t) {
            WolfPose pose;
            for (size_t i = 0; i < 4; i++) {
                // The paw's own time, wrapped to 0 up to 1: t 0.7 with a start of 0.5 gives 0.2.
                // In RUN the fore paws are close together and the hind paws half a cycle later, so
                // twice in a cycle there is a moment with all four in the air.
                float own = t + starts[i] - std::floor(t + starts[i]);
                float air = own < grounded ? 0 : (own - grounded) / (1 - grounded);
                // On the ground the paw slides evenly from half a stride ahead to half a stride
                // behind, as the ground passes under a wolf that runs in place. In the air it
                // swings back along a cosine, from -0.5 to 0.5, so the two parts join without a
                // jump.
                float along = own < grounded ? 0.5f - own / grounded : 0.5f - (1 + std::cos(air * Pi)) / 2;
                pose.paws[i] = {0, lift * std::sin(air * Pi), stride * along};
            }
            float wave = std::sin((t + 0.1f) * 2 * Pi);
            // The body moves between its height at rest and twice the bounce below it, 0.12 in
            // RUN, so the legs need not stretch to reach the ground.
            pose.body = {0, bounce * wave - bounce, 0};
            pose.pitch = bounce * 90 * std::cos(t * 2 * Pi);
            // Against the pitch and stronger: RUN pitches by up to 5.4 degrees and bends by 9.6
            // the other way, which makes the back flex.
            pose.bend = -bounce * 160 * std::cos(t * 2 * Pi);
            pose.neck = 10 + bounce * 60 * std::cos(t * 2 * Pi);
            pose.head = -8;
            pose.tail = -20 + 10 * wave;
            return pose;
        });
    }

    std::vector<Clip> Motions() const {
        return {
            Play("WAIT", 2.4f,
                 [](float t) {
                     // Whole waves over the clip make its end meet its start. The tail wags twice
                     // for one breath.
                     float breath = std::sin(t * 2 * Pi);
                     WolfPose pose;
                     pose.body = {0, 0.008f * breath, 0};
                     pose.neck = 4 + 3 * std::sin(t * 2 * Pi + 0.6f);
                     pose.tail = 6 * std::sin(t * 4 * Pi);
                     return pose;
                 }),
            Play("WAITBATTLE", 1.2f,
                 [](float t) {
                     float breath = std::sin(t * 2 * Pi);
                     WolfPose pose;
                     pose.body = {0, -0.08f + 0.012f * breath, -0.04f};
                     pose.bend = 8;
                     pose.neck = 26;
                     // This nearly undoes the neck, so the wolf lowers its neck but keeps its eyes
                     // ahead.
                     pose.head = -28;
                     pose.jaw = 10 + 4 * breath;
                     pose.tail = -30;
                     return pose;
                 }),
            Go("WALK", 1, 0.42f, 0.08f, 0.62f, {0, 0.5f, 0.75f, 0.25f}, 0.01f),
            Go("RUN", 0.5f, 0.85f, 0.2f, 0.36f, {0, 0.12f, 0.5f, 0.62f}, 0.06f),
            Play("ATTACK1", 0.9f,
                 [](float t) {
                     // The crouch fades until 0.4 while the leap starts at 0.3, so one flows into
                     // the other.
                     float back = Bump(t, 0, 0.28f, 0.4f), leap = Bump(t, 0.3f, 0.48f, 0.95f);
                     WolfPose pose;
                     pose.body = {0, -0.16f * back + 0.12f * leap, -0.16f * back + 0.4f * leap};
                     pose.pitch = 6 * back - 10 * leap;
                     pose.neck = 16 * back - 10 * leap;
                     pose.head = -14 * back + 6 * leap;
                     // The jaws are widest at 0.42, just before the leap peaks at 0.48, and shut
                     // by 0.52: the bite falls at the farthest reach.
                     pose.jaw = 40 * Bump(t, 0.25f, 0.42f, 0.52f);
                     pose.tail = -30 * leap;
                     // The fore paws go 0.42 forward, about as far as the body's 0.4. The hind
                     // paws go only 0.12, so they trail behind as if pushing off.
                     for (size_t i = 0; i < 2; i++) pose.paws[i] = Vector3{0, 0.18f, 0.42f} * leap;
                     for (size_t i = 2; i < 4; i++) pose.paws[i] = Vector3{0, 0.02f, 0.12f} * leap;
                     return pose;
                 }),
            Play("ATTACK2", 1,
                 [](float t) {
                     float rear = Bump(t, 0.05f, 0.35f, 0.52f), strike = Bump(t, 0.4f, 0.55f, 1);
                     WolfPose pose;
                     pose.body = {0, 0.02f * rear - 0.08f * strike, 0.1f * strike};
                     pose.pitch = -32 * rear + 8 * strike;
                     pose.turn = 14 * rear - 18 * strike;
                     pose.neck = 20 * rear;
                     pose.jaw = 24 * std::max(rear, strike);
                     // The right paw is raised by 0.62, then comes down ahead and 0.2 across to
                     // the left, while the body turns from 14 to -18 degrees to put its weight
                     // behind the blow.
                     pose.paws[0] = Vector3{0.05f, 0.62f, 0.2f} * rear + Vector3{-0.2f, 0, 0.34f} * strike;
                     pose.paws[1] = Vector3{-0.03f, 0.36f, 0.12f} * rear;
                     return pose;
                 }),
            Play("DAMAGE", 0.45f,
                 [](float t) {
                     // The blow lands within the first quarter, and the rest of the clip brings
                     // the wolf back to its stand.
                     float hit = Bump(t, 0, 0.25f, 1);
                     WolfPose pose;
                     pose.body = Vector3{0.03f, -0.05f, -0.1f} * hit;
                     pose.turn = 10 * hit;
                     pose.neck = -18 * hit;
                     pose.head = -14 * hit;
                     pose.jaw = 24 * hit;
                     return pose;
                 }),
            Play("DEAD", 1.1f,
                 [](float t) {
                     // The fall stays at 1 once done, so the clip ends lying down. The hips sink
                     // from 0.72 to 0.16, which is half their width, so the flank rests on the
                     // ground. The bounce briefly lifts the body by 0.04 and takes 6 degrees off
                     // the roll.
                     float fall = Between(t, 0.15f, 0.62f), bounce = Bump(t, 0.6f, 0.7f, 0.8f);
                     WolfPose pose;
                     pose.body = {-0.22f * fall, -0.56f * fall + 0.04f * bounce, 0};
                     pose.roll = 84 * fall - 6 * bounce;
                     pose.neck = -20 * Bump(t, 0, 0.15f, 0.4f) + 8 * fall;
                     pose.jaw = 18 * fall;
                     pose.tail = 10 * fall;
                     for (size_t i = 0; i < 4; i++) {
                         // The legs stretch out to the side on which it does not lie.
                         float low = i % 2 ? 0.02f : 0.2f;
                         // It lies on its left. The left paws start at -0.13 and so need the
                         // longer shift: they end at 0.39, the right ones at 0.43 and higher up,
                         // since those legs lie on top.
                         pose.paws[i] = Vector3{i % 2 ? 0.52f : 0.3f, low, i < 2 ? 0.1f : 0.05f} * fall;
                     }
                     return pose;
                 }),
            Play("SPAWN", 0.9f,
                 [](float t) {
                     // It starts crouched, 0.3 down with its neck lowered, and rises while the
                     // howl throws the head back. Both are over at the end, where it stands at
                     // rest.
                     float low = 1 - Between(t, 0.2f, 0.8f), howl = Bump(t, 0.3f, 0.65f, 1);
                     WolfPose pose;
                     pose.body = {0, -0.3f * low, 0};
                     pose.neck = 30 * low - 34 * howl;
                     pose.head = -24 * howl;
                     pose.jaw = 22 * howl;
                     return pose;
                 }),
        };
    }
};

}

Model MakeWolf() {
    return Wolf().Make();
}

}
