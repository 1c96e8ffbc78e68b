/*
 * Samples a motion into a clip of whole poses, one per frame, and gives the easing curves that
 * such motions are written with.
 */
#include "demo/tools/art/Animate.h"

#include <algorithm>

namespace engine::art {

Clip Animate(std::string name, float length, const std::vector<Bone>& bones,
             const std::function<void(float, std::vector<Placement>&)>& change) {
    // Must be worked out before the name is moved into the clip.
    bool loops = name.starts_with("WAIT") || name == "WALK" || name == "RUN";
    Clip clip{std::move(name), loops, {}};
    // The length must round to at least one frame, as the share divides by this. Both ends are
    // sampled, so there is one pose more.
    int frames = static_cast<int>(std::lround(length * Clip::FramesPerSecond));
    for (int i = 0; i <= frames; i++) {
        std::vector<Placement> placements;
        // Each frame starts again from rest, so changes do not add up over time.
        for (const Bone& bone : bones) placements.push_back(bone.rest);
        change(static_cast<float>(i) / static_cast<float>(frames), placements);
        clip.frames.push_back(std::move(placements));
    }
    return clip;
}

float Between(float t, float from, float to) {
    // The two moments must differ. A quarter of the way gives 0.0625 * 2.5 = 0.156.
    float share = std::clamp((t - from) / (to - from), 0.0f, 1.0f);
    return share * share * (3 - 2 * share);
}

float Bump(float t, float from, float top, float to) {
    return t < top ? Between(t, from, top) : 1 - Between(t, top, to);
}

}
