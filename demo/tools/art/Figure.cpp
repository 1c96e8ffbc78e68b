/*
 * Lays out the bones of an upright body from a few proportions, and works out where they go in a
 * pose. The constructor gives rest positions measured from the ground, with the right side at
 * positive x and the left mirrored. Take then goes from the hips up to the head, on to the arms,
 * and last to legs and cloak. That order is needed because a bone builds on the turn of those
 * before it. Hands and feet are given as targets, and the elbows and knees follow.
 */
#include "demo/tools/art/Figure.h"

#include <algorithm>

namespace engine::art {

static Vector3 OtherSide(Vector3 v) {
    return {-v.x, v.y, v.z};
}

Figure::Figure(const Build& build) : Skeleton(FigureBoneCount), build(build) {
    // Heights add up from the ground: at 1.75 the hips are at about 0.90 and the neck at 1.40.
    float leg = build.height * 0.515f * build.legs;
    float torso = build.height * 0.285f;
    float shoulder = 0.175f * build.shoulders;
    float armLength = build.height * 0.155f * build.arms;
    Set(RootBone, "Root", -1, {});
    Set(Hips, "Bip001", RootBone, {0, leg, 0});
    Set(Spine, "Bip001 Spine", Hips, {0, leg + torso * 0.25f, 0});
    Set(Chest, "Chest", Spine, {0, leg + torso * 0.55f, 0});
    Set(Neck, "Bip001 Neck", Chest, {0, leg + torso, -0.01f});
    Set(Head, "Bip001 Head", Neck, {0, leg + torso + 0.07f, 0});
    Set(HeadEffect, "Effect_Head", Head, {0, leg + torso + 0.07f + 0.42f * build.head, 0});
    // This direction hangs 46.2 degrees away from straight down, which Figure::ArmAngle repeats.
    // Change both together.
    Vector3 down = Vector3{0.72f, -0.69f, 0}.Normalized();
    Vector3 joint{shoulder, leg + torso * 0.86f, -0.01f};
    for (int side : {0, Left}) {
        auto put = [&](int bone, const char* name, int parent, Vector3 position) {
            // Adding Left to a bone of the right side gives its partner, as the enum keeps the
            // pairs together.
            Set(bone + side, name, parent, side == Left ? OtherSide(position) : position);
        };
        put(Shoulder, side ? "Shoulder_L" : "Shoulder_R", Chest, {0.05f, joint.y, -0.01f});
        put(UpperArm, side ? "UpperArm_L" : "UpperArm_R", Shoulder + side, joint);
        put(Forearm, side ? "Forearm_L" : "Forearm_R", UpperArm + side, joint + down * armLength);
        // Counted from the shoulder joint, so the forearm has 0.92 of the upper arm's length.
        put(Hand, side ? "Hand_L" : "Hand_R", Forearm + side, joint + down * armLength * 1.92f);
        put(Weapon, side ? "Weapon_Bone_L" : "Weapon_Bone_R", Hand + side,
            joint + down * (armLength * 1.92f + 0.075f) + Vector3{0, 0, 0.01f});
        put(Thigh, side ? "Thigh_L" : "Thigh_R", Hips, {0.09f * build.hips, leg - 0.03f, 0});
        put(Calf, side ? "Calf_L" : "Calf_R", Thigh + side, {0.105f * build.hips, leg * 0.52f, 0.012f});
        put(Foot, side ? "Foot_L" : "Foot_R", Calf + side, {0.115f * build.hips, 0.085f, -0.015f});

        Vector3 along = side == Left ? OtherSide(down) : down;
        // At rest a weapon points forward with its edge along the arm. Take removes this turn
        // again through its inverse.
        bones[Weapon + side].rest.rotation = Quaternion::Look({0, 0, 1}, -along);
    }
    Vector3 back{0, joint.y + 0.02f, -0.1f * build.girth};
    Set(Cloak, "Cloak1", Chest, back);
    Set(Cloak + 1, "Cloak2", Cloak, back - Vector3{0, 0.36f, 0.03f});
    Set(Cloak + 2, "Cloak3", Cloak + 1, back - Vector3{0, 0.72f, 0.06f});
}

std::vector<Placement> Figure::Take(const Pose& pose) const {
    Bending body(*this);
    Quaternion hips = Quaternion::Euler(pose.hipsTurn);
    Quaternion half = Quaternion::Euler(pose.spineTurn / 2);
    body.Turn(RootBone, {});
    body.Turn(Hips, hips, pose.hips);
    // The spine takes one half of the turn and the chest both, which spreads the bend: 40 degrees
    // to the side become 20 and then 40.
    body.Turn(Spine, hips * half);
    body.Turn(Chest, hips * half * half);
    // The head looks ahead, whatever the chest does, as far as the neck allows.
    Quaternion head = Slerp(body.TurnOf(Chest), {}, 0.75f) * Quaternion::Euler(pose.headTurn);
    // For a chest turned by 40 degrees and no turn of the head itself, the head keeps 10 and the
    // neck gets 28.
    body.Turn(Neck, Slerp(body.TurnOf(Chest), head, 0.4f));
    body.Turn(Head, head);
    body.Follow(HeadEffect);

    // Hands keep their height and direction while the chest leans.
    Quaternion chest = body.TurnOf(Chest), ahead = hips * Quaternion::About({0, 1, 0}, pose.spineTurn.y);
    Vector3 middle{0, at[UpperArm].y - 0.05f, 0};
    std::array<Vector3, 2> grips;
    std::array<Quaternion, 2> holds;
    for (int side : {0, Left}) {
        const Pose::Grip& hand = pose.hands[side];
        // The chest carries the starting point along, but the offset turns just with the hips and
        // the sideways part of the spine, not with its lean.
        grips[side] = body.Within(Chest, middle) + ahead * hand.at;
        holds[side] = ahead * Quaternion::Look(hand.points, -hand.edge);
    }
    if (pose.bothHands > 0) {
        // Moves the left hand towards a spot on the weapon of the right one, measured along that
        // weapon; a negative distance lies behind the right hand. It has to happen before the arms
        // are bent below.
        grips[Left] = Lerp(grips[Left], grips[0] + holds[0] * Vector3{0, 0, pose.bothHandsAlong}, pose.bothHands);
        holds[Left] = Slerp(holds[Left], holds[0], pose.bothHands);
    }
    for (int side : {0, Left}) {
        Quaternion turn = holds[side] * bones[Weapon + side].rest.rotation.Inverse();
        // The target is meant for the weapon bone, so the wrist is set back by the turned offset
        // between the two.
        Vector3 wrist = grips[side] - turn * (at[Weapon + side] - at[Hand + side]);
        // A raised hand lifts its shoulder.
        Vector3 from = body.Within(Chest, at[UpperArm + side]);
        // A wrist 0.2 above the joint lifts the shoulder by 10 degrees, and from 0.44 on it stays
        // at 22. The sign mirrors the turn for the left side.
        float lift = std::clamp((wrist.y - from.y) * 50, -6.0f, 22.0f) * (side == Left ? -1.0f : 1.0f);
        // Comes before Reach, as the arm starts from where the shoulder has taken it.
        body.Turn(Shoulder + side, chest * Quaternion::About({0, 0, 1}, lift));
        body.Reach(UpperArm + side, Forearm + side, Hand + side, wrist, ahead * pose.hands[side].elbow, {0, 0, -1});
        body.Turn(Hand + side, turn);
        body.Follow(Weapon + side);
    }
    for (int side : {0, Left}) {
        const Pose::Step& step = pose.feet[side];
        Quaternion foot = Quaternion::Euler({step.pitch, step.yaw, 0});
        // A foot rolls over its ball, not its ankle.
        Vector3 ball = at[Foot + side] + Vector3{0, -0.07f, 0.12f};
        // Turns the ankle around the ball, so that a pitch raises the heel while the ball stays
        // put. Feet do not depend on the hips, which can sink or sway above them.
        Vector3 ankle = ball + step.at + foot * (at[Foot + side] - ball);
        // Knees point forward and a little outwards, and follow 0.6 of the foot's yaw: 30 degrees
        // give 18.
        Vector3 knee =
            hips * Quaternion::About({0, 1, 0}, step.yaw * 0.6f) * Vector3{side == Left ? -0.12f : 0.12f, 0, 1};
        body.Reach(Thigh + side, Calf + side, Foot + side, ankle, knee, {0, 0, 1});
        body.Turn(Foot + side, foot);
    }
    for (int i = 0; i < 3; i++) body.Follow(Cloak + i);
    std::vector<Placement> placements = body.Placements();
    // Set last and on the root alone, so that all the reaching above is worked out as if the body
    // faced ahead.
    if (pose.spin != 0) placements[RootBone].rotation = Quaternion::About({0, 1, 0}, pose.spin);
    return placements;
}

}
