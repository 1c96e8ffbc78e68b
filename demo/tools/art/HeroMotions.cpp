#include "demo/tools/art/HeroMotions.h"

#include <cmath>

namespace engine::art {

namespace {

Pose Relaxed() {
    Pose pose;
    pose.hands[0] = {{0.27f, -0.42f, 0.06f}, {0.15f, -0.25f, 1}, {0.1f, -1, -0.1f}, {0.5f, 0, -1}};
    pose.hands[Left] = {{-0.27f, -0.42f, 0.06f}, {-0.15f, -0.25f, 1}, {-0.1f, -1, -0.1f}, {-0.5f, 0, -1}};
    pose.feet[0].at = {0.02f, 0, -0.04f};
    pose.feet[0].yaw = 14;
    pose.feet[Left].at = {-0.02f, 0, 0.03f};
    pose.feet[Left].yaw = -10;
    pose.hips = {0, -0.012f, 0};
    return pose;
}

Motion Waiting() {
    Pose out = Relaxed(), in = Relaxed();
    in.hips.y -= 0.008f;
    in.spineTurn = {-2.5f, 0, 0};
    in.headTurn = {1, 3, 0};
    for (auto& hand : in.hands) hand.at += {0, 0.012f, 0.006f};
    out.hips.x = 0.01f;
    return Motion("WAIT", 3, true).Key(0, out).Key(1.4f, in);
}

// One step each half: the foot on the ground moves back as fast as the body moves on.
Motion Gait(const char* name, float length, float stride, float lift, float bounce, float lean, float swing) {
    Motion motion(name, length, true);
    constexpr int Keys = 16;
    for (int i = 0; i < Keys; i++) {
        float phase = static_cast<float>(i) / Keys;
        Pose pose = Relaxed();
        for (int side : {0, Left}) {
            float own = phase + (side == Left ? 0.5f : 0);
            own -= std::floor(own);
            // On the ground for the first half.
            Pose::Step& foot = pose.feet[side];
            float air = std::max(0.0f, std::sin((own - 0.5f) * 2 * Pi));
            float along = own < 0.5f ? 0.5f - 2 * own : -std::cos((own - 0.5f) * 2 * Pi) * 0.5f;
            foot.at = {side == Left ? 0.055f : -0.055f, lift * air, stride * along};
            foot.yaw = 0;
            foot.pitch = own < 0.5f ? std::max(0.0f, own - 0.3f) * 150 - std::max(0.0f, 0.1f - own) * 150
                                    : 30 + 45 * air - (own - 0.5f) * 90;
            float arm = -std::cos(own * 2 * Pi);
            pose.hands[side].at += Vector3{0, swing * 0.35f * std::max(arm, 0.0f) + swing * 0.25f, swing * arm * 0.9f};
        }
        pose.hips = {0, -0.03f - bounce * std::cos(phase * 4 * Pi + 0.6f), 0};
        pose.hipsTurn = {lean * 0.4f, 7 * std::cos(phase * 2 * Pi), 2 * std::sin(phase * 2 * Pi)};
        pose.spineTurn = {lean * 0.6f, -16 * std::cos(phase * 2 * Pi), 0};
        motion.Key(phase * length, pose);
    }
    return motion;
}

}

std::vector<Clip> HeroMotions(const Figure& figure, Arms) {
    return {
        Waiting().Play(figure, 0.15f),
        Gait("WALK", 1.0f, 0.62f, 0.1f, 0.015f, 3, 0.16f).Play(figure, 0.03f),
        Gait("RUN", 0.66f, 0.95f, 0.24f, 0.035f, 14, 0.26f).Play(figure, 0.02f),
    };
}

}
