/*
 * Makes the animation clips of a hero from a few key poses. Each builder copies a pose, mostly the
 * rest or the guard of a fighting style, changes it and sets it as keys of a Motion, and Play
 * turns that into a Clip for the given figure. HeroMotions chooses the style by the arms and calls
 * the builders. Clips that follow one another share the very same pose where they meet, so a
 * change to rest, guard or the kneeling pose reaches several of them.
 */
#include "demo/tools/art/HeroMotions.h"

#include <algorithm>
#include <cmath>

namespace engine::art {

namespace {

using Grip = Pose::Grip;

Motion Swing(const char* name, const Pose& guard, const std::vector<Beat>& beats, float slowness = 1) {
    float end = (beats.back().time + 0.36f) * slowness;
    Motion motion(name, end, false);
    motion.Key(0, guard);
    for (const Beat& beat : beats) {
        Pose pose = guard;
        // An elbow equal to the default of Grip counts as not given, and that of the guard is
        // used.
        Vector3 elbow = beat.right.elbow == Grip().elbow ? guard.hands[0].elbow : beat.right.elbow;
        pose.hands[0] = beat.right;
        pose.hands[0].elbow = elbow;
        if (beat.left) pose.hands[Left] = *beat.left;
        pose.hipsTurn.y += beat.turn * 0.25f;
        pose.spineTurn += {beat.lean, beat.turn * 0.75f, 0};
        // A negative down is a jump: -0.3 lifts the hips by 0.3 and, below, the feet by 0.25 * 1.3
        // = 0.325. Up to 0.05 the feet stay where they are.
        pose.hips += {0, -beat.down, beat.ahead};
        pose.feet[Left].at.z += beat.step;
        // In the air, both feet hang below.
        for (auto& foot : pose.feet) foot.at.y += std::max(0.0f, -beat.down - 0.05f) * 1.3f;
        pose.feet[0].pitch = std::max(0.0f, beat.ahead) * 180;
        pose.spin = beat.spin;
        motion.Key(beat.time * slowness, pose);
    }
    Pose last = guard;
    // Keeps the final spin, as going back to that of the guard would unwind the whole turn.
    last.spin = beats.back().spin;
    return motion.Key(end, last);
}

Motion Breathing(const char* name, float length, const Pose& pose, float depth) {
    Pose in = pose;
    in.hips.y -= 0.01f * depth;
    in.spineTurn.x -= 2.5f * depth;
    in.headTurn = {1, 3, 0};
    for (auto& hand : in.hands) hand.at += Vector3{0, 0.012f, 0.006f} * depth;
    // There is no key at the end: as a loop, it returns to the first pose in the remaining 55
    // percent.
    return Motion(name, length, true).Key(0, pose).Key(length * 0.45f, in);
}

// How a body moves on: lengths in metres, angles in degrees.
struct Gait {
    // In seconds, for one full cycle of both feet.
    float length;
    // How far a foot moves back under the body while on the ground. The body covers more than this
    // in a cycle, as it also moves on while that foot is in the air.
    float stride;
    // Share of the time for which a foot is on the ground.
    float grounded;
    float lift;
    float bounce;
    float lean;
    float swing;

    // A foot on the ground moves back as fast as the body moves on.
    float Speed() const { return stride / (grounded * length); }
};

// Where a foot is, relative to the body. The phase has to be at least 0 and below 1, and grounded
// strictly between 0 and 1, since both it and the rest are divisors.
Pose::Step StepAt(const Gait& gait, float phase) {
    // The body is ahead of the middle of its stride.
    constexpr float Front = 0.42f;
    if (phase < gait.grounded) {
        float done = phase / gait.grounded;
        // The pitch goes from -12 at touchdown to 0 after a fifth of the time on the ground, stays
        // there until 0.45, and grows to 62 as the foot leaves.
        float pitch = 62 * std::pow(std::max(0.0f, done - 0.45f) / 0.55f, 1.5f) - 60 * std::max(0.0f, 0.2f - done);
        return {{0, 0, gait.stride * (Front - done)}, pitch, 0};
    }
    // Takes over at -0.58 of the stride with a pitch of 62, where the ground part ends, and
    // arrives at 0.42 with -12, where it begins. So the foot does not jump at either change.
    float done = (phase - gait.grounded) / (1 - gait.grounded), forward = (1 - std::cos(done * Pi)) / 2;
    float height = std::sin(std::pow(done, 0.75f) * Pi);
    return {{0, gait.lift * height, gait.stride * (Front - 1 + forward)}, Lerp(62, -12, done) + 22 * height, 0};
}

// Hands that carry a weapon ready keep it so.
Motion Going(const char* name, const Gait& gait, const Pose& carried, bool ready) {
    constexpr int Keys = 20;
    Motion motion(name, gait.length, true);
    for (int i = 0; i < Keys; i++) {
        float phase = static_cast<float>(i) / Keys;
        // 1 when the right foot is farthest ahead.
        float right = std::cos((phase + 0.03f) * 2 * Pi);
        Pose pose = carried;
        for (int side : {0, Left}) {
            // The left foot is half a cycle apart, and floor wraps the sum: 0.7 becomes 1.2 and
            // then 0.2.
            float own = phase + (side == Left ? 0.5f : 0);
            pose.feet[side] = StepAt(gait, own - std::floor(own));
            pose.feet[side].at.x = side == Left ? 0.06f : -0.06f;
            // Each arm swings forward with the foot of the other side.
            float arm = (side == Left ? right : -right) * (ready ? 0.25f : 1);
            float raise = ready ? 0 : 0.3f + 0.4f * std::max(arm, 0.0f);
            pose.hands[side].at += Vector3{0, raise, 0.9f * arm} * gait.swing;
        }
        // Two waves in a cycle, lowest when either foot is halfway through its time on the ground:
        // for Walk, at phases 0.29 and 0.79.
        pose.hips = {0, -0.035f - gait.bounce * std::cos((phase - gait.grounded / 2) * 4 * Pi), 0};
        pose.hipsTurn = {gait.lean * 0.4f, -7 * right, 2 * std::sin(phase * 2 * Pi)};
        pose.spineTurn = {gait.lean * 0.6f, (ready ? 9.0f : 17.0f) * right, 0};
        motion.Key(phase * gait.length, pose);
    }
    return motion;
}

Motion Hit(const char* name, const Pose& guard, float turn, float back) {
    Pose struck = guard;
    struck.hips += {0, -0.02f, -0.09f};
    struck.spineTurn += {-back, turn, 0};
    struck.headTurn = {-back * 0.8f, turn * 0.5f, turn * 0.4f};
    for (auto& hand : struck.hands) hand.at += {0, -0.05f, 0.06f};
    Pose bent = guard;
    bent.hips.y -= 0.05f;
    bent.spineTurn.x += 10;
    return Motion(name, 0.5f, false).Key(0, guard).Key(0.1f, struck).Key(0.28f, bent).Key(0.5f, guard);
}

Motion Dying(const Figure& figure, const Pose& guard) {
    // Leaves the hips of the lying body above the ground by 0.13 times the girth, so stout figures
    // do not sink in.
    float fall = figure.at[Hips].y - 0.13f * figure.build.girth;
    Grip right{{0.5f, -0.12f, 0}, {0.6f, -0.2f, 0.7f}, {0.7f, 0, -0.5f}, {0.3f, -1, -0.4f}};
    Grip left{{-0.46f, -0.02f, 0.02f}, {-0.6f, 0.3f, 0.7f}, {-0.7f, 0, -0.5f}, {-0.3f, -1, -0.4f}};
    Pose struck = guard, buckling = guard, lying = guard;
    struck.spineTurn = {-20, -10, 0};
    struck.hips.z -= 0.08f;
    buckling.bothHands = lying.bothHands = 0;
    buckling.hips = {0, -fall * 0.55f, -0.2f};
    buckling.hipsTurn = {-32, 0, 4};
    buckling.spineTurn = {14, 0, 0};
    buckling.headTurn = {24, 0, 0};
    buckling.hands = {right, left};
    lying.hips = {0, -fall, -0.36f};
    lying.hipsTurn = {-86, 0, 0};
    lying.spineTurn = {-3, 0, 0};
    lying.headTurn = {-60, 24, 0};
    lying.hands = {right, left};
    lying.feet[0] = {{0.1f, 0.02f, 0.34f}, -50, 30};
    lying.feet[Left] = {{-0.02f, 0.02f, 0.12f}, -18, -24};
    // A small rebound: the body is down at 0.78, its hips are 0.05 higher at 0.88, and it lies
    // still from 1.02 on.
    Pose landing = lying;
    landing.hips.y += 0.05f;
    landing.hipsTurn.x = -80;
    return Motion("DEAD", 1.4f, false)
        .Key(0, guard)
        .Key(0.14f, struck)
        .Key(0.5f, buckling)
        .Key(0.78f, lying)
        .Key(0.88f, landing)
        .Key(1.02f, lying)
        .Key(1.4f, lying);
}

Motion Dizzy(const Pose& guard) {
    Pose pose = guard;
    pose.hips.y -= 0.06f;
    pose.spineTurn = {26, 0, 0};
    pose.headTurn = {28, 0, 0};
    pose.bothHands = 0;
    pose.hands[0].at = {0.24f, -0.46f, 0.16f};
    pose.hands[Left] = {{-0.22f, -0.46f, 0.18f}, {0, 0, 1}, {0, -1, 0}, {-1, 0, -0.5f}};
    Pose left = pose, right = pose;
    left.hips.x = -0.05f;
    left.spineTurn.z = 8;
    left.headTurn.z = 12;
    right.hips.x = 0.05f;
    right.spineTurn.z = -8;
    right.headTurn.z = -12;
    return Motion("GROGGY", 1.8f, true).Key(0, left).Key(0.9f, right);
}

// Both hands are busy with something at a height before the body.
Motion Working(const char* name, float length, bool kneeling, Vector3 from, Vector3 to) {
    auto at = [&](Vector3 place) {
        Pose pose = Standing();
        if (kneeling) {
            pose.hips = {0, -0.42f, -0.08f};
            pose.feet[0] = {{0, 0, -0.3f}, 58, 0};
            pose.feet[Left] = {{0, 0, 0.2f}, 0, -6};
        }
        // The lower the hands, the deeper the bend: 42 degrees at a height of -0.4, and 21 at 0.3.
        pose.spineTurn = {30 - place.y * 30, 0, 0};
        pose.hands[0] = {place + Vector3{0.1f, 0, 0}, {-0.3f, 0.3f, 1}, {0, -0.9f, 0.4f}, {1, -0.6f, 0}};
        pose.hands[Left] = {place + Vector3{-0.1f, -0.03f, 0}, {0.3f, 0.3f, 1}, {0, -0.9f, 0.4f}, {-1, -0.6f, 0}};
        return pose;
    };
    // The hands stay at their goal from 55 to 70 percent of the time, and the loop brings them
    // back in the rest.
    return Motion(name, length, true).Key(0, at(from)).Key(length * 0.55f, at(to)).Key(length * 0.7f, at(to));
}

Motion Cheering(const Pose& rest) {
    Pose crouch = rest, up = rest;
    crouch.hips.y -= 0.1f;
    crouch.spineTurn.x = 12;
    up.spineTurn = {-8, -10, 0};
    up.headTurn = {-8, 0, 0};
    up.bothHands = 0;
    up.hands[0] = {{0.28f, 0.44f, 0.1f}, {-0.1f, 1, 0}, {0, 0, 1}, {1, -0.3f, 0}};
    up.hands[Left] = {{-0.22f, -0.3f, 0.12f}, {0.3f, -0.2f, 1}, {1, -0.3f, 0}, {-1, 0, -0.4f}};
    Pose higher = up;
    higher.hands[0].at.y += 0.05f;
    higher.hips.y += 0.02f;
    return Motion("VICTORY", 2.4f, false)
        .Key(0, rest)
        .Key(0.25f, crouch)
        .Key(0.5f, higher)
        .Key(0.7f, up)
        .Key(1.2f, higher)
        .Key(1.7f, up)
        .Key(2.4f, rest);
}

Motion Riding() {
    Pose pose = Standing();
    pose.hips = {0, -0.3f, 0};
    pose.feet[0] = {{0.2f, 0.12f, 0.12f}, -8, 20};
    pose.feet[Left] = {{-0.2f, 0.12f, 0.12f}, -8, -20};
    pose.hands[0] = {{0.1f, -0.3f, 0.34f}, {-0.3f, 0.4f, 0.8f}, {0, -0.8f, 0.5f}, {1, -1, 0}};
    pose.hands[Left] = {{-0.1f, -0.3f, 0.34f}, {0.3f, 0.4f, 0.8f}, {0, -0.8f, 0.5f}, {-1, -1, 0}};
    Pose up = pose;
    up.hips.y += 0.02f;
    up.spineTurn.x = 5;
    return Motion("RIDE", 0.8f, true).Key(0, pose).Key(0.4f, up);
}

Motion Changing(const char* name, float length, const Pose& from, const Pose& to) {
    return Motion(name, length, false).Key(0, from).Key(length, to);
}

// The pose in which KNEEL ends, KNEELING begins and SPAWN starts.
Pose Kneeling(const Pose& rest) {
    Pose low = rest;
    low.hips = {0, -0.44f, -0.04f};
    low.spineTurn = {34, 0, 0};
    low.headTurn = {24, 0, 0};
    low.feet[0] = {{0.02f, 0, -0.26f}, 50, 6};
    low.feet[Left] = {{-0.02f, 0, 0.2f}, 0, -6};
    return low;
}

Motion Arriving(const Pose& low, const Pose& rest) {
    return Motion("SPAWN", 1, false).Key(0, low).Key(0.2f, low).Key(1, rest);
}

}

std::vector<Clip> HeroMotions(const Figure& figure, Arms arms, float slowness) {
    Style style = StyleOf(arms);
    const Pose &rest = style.rest, &guard = style.guard;
    // Walk comes to 0.72 / (0.58 * 1) = 1.24 metres per second, Run to 1 / (0.36 * 0.64) = 4.34.
    constexpr Gait Walk{1, 0.72f, 0.58f, 0.1f, 0.014f, 3, 0.16f}, Run{0.64f, 1, 0.36f, 0.26f, 0.045f, 15, 0.27f};
    Style fists = Fists();
    Pose low = Kneeling(rest);
    Pose carried = rest;
    if (arms == Arms::Staff) carried.hands[0] = {{0.3f, -0.36f, 0.1f}, {-0.1f, 0.25f, 1}, {0, -1, 0.2f}, {1, 0, -1}};
    std::vector<Clip> clips{
        Breathing("WAIT", 3, rest, 1).Play(figure, 0.15f),
        Breathing("WAITBATTLE", 1.6f, guard, 1.6f).Play(figure, 0.1f),
        Going("WALK", Walk, carried, false).Play(figure, 0.03f, Walk.Speed()),
        Going("RUN", Run, carried, false).Play(figure, 0.02f, Run.Speed()),
        Going("RUNBATTLE", Run, guard, true).Play(figure, 0.02f, Run.Speed()),
    };
    // A style may have three attacks at most, one for each name.
    const char* names[] = {"ATTACK1", "ATTACK2", "ATTACK3"};
    for (size_t i = 0; i < style.attacks.size(); i++) {
        clips.push_back(Swing(names[i], guard, style.attacks[i], slowness).Play(figure));
    }
    // Swing reads the last beat, so an empty whirl must not get there. A whirl keeps its own pace,
    // whatever the slowness.
    if (!style.whirl.empty()) clips.push_back(Swing("WHIRL", guard, style.whirl).Play(figure));
    for (const Motion& motion :
         {Swing("CAST", guard, style.cast, slowness), Hit("DAMAGE", guard, -14, 18), Hit("DAMAGEF", guard, 22, 8),
          Dizzy(guard), Dying(figure, guard), Arriving(low, rest), Cheering(rest), Riding(),
          Working("GATHER", 1.2f, true, {0, -0.4f, 0.34f}, {0, -0.3f, 0.24f}),
          Working("MINING", 1, false, {0.12f, 0.3f, 0.1f}, {0, -0.34f, 0.42f}), Changing("DRAW", 0.4f, rest, guard),
          Changing("SHEATHE", 0.6f, guard, rest), Changing("KNEEL", 0.9f, rest, low), Breathing("KNEELING", 3, low, 1),
          Breathing("FISTS", 1.2f, fists.guard, 1.6f), Swing("PUNCH1", fists.guard, fists.attacks[0]),
          Swing("PUNCH2", fists.guard, fists.attacks[1])}) {
        clips.push_back(motion.Play(figure));
    }
    return clips;
}

}
