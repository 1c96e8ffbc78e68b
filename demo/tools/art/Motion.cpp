#include "demo/tools/art/Motion.h"

#include <algorithm>
#include <bit>

namespace engine::art {

using Numbers = std::array<float, sizeof(Pose) / sizeof(float)>;

Motion& Motion::Key(float time, const Pose& pose) {
    _postures.push_back({time, pose});
    return *this;
}

// How steeply a curve passes a point between two others: not at all where it turns back, so that it never overshoots.
static float Slope(float before, float value, float after, float timeBefore, float timeAfter) {
    float in = (value - before) / timeBefore, out = (after - value) / timeAfter;
    if (in * out <= 0) return 0;
    float middle = (in * timeAfter + out * timeBefore) / (timeBefore + timeAfter);
    float limit = 3 * std::min(std::abs(in), std::abs(out));
    return std::clamp(middle, -limit, limit);
}

Pose Motion::At(float time) const {
    int count = static_cast<int>(_postures.size());
    if (count == 1) return _postures[0].pose;
    if (_loops)
        time -= std::floor(time / _length) * _length;
    else
        time = std::clamp(time, _postures[0].time, _postures.back().time);

    // A loop goes on before its first posture and after its last one.
    auto timeOf = [&](int i) {
        if (!_loops) return _postures[std::clamp(i, 0, count - 1)].time;
        return _postures[(i + count) % count].time + (i < 0 ? -_length : i >= count ? _length : 0);
    };
    auto numbersOf = [&](int i) {
        i = _loops ? (i + count) % count : std::clamp(i, 0, count - 1);
        return std::bit_cast<Numbers>(_postures[i].pose);
    };
    int start = 0;
    while (start + 1 < count && _postures[start + 1].time <= time) start++;
    if (time < _postures[0].time) start = -1;
    if (!_loops) start = std::min(start, count - 2);

    float from = timeOf(start), length = timeOf(start + 1) - from, t = (time - from) / length;
    float before = std::max(from - timeOf(start - 1), 1e-3f);
    float after = std::max(timeOf(start + 2) - from - length, 1e-3f);
    Numbers a = numbersOf(start - 1), b = numbersOf(start), c = numbersOf(start + 1), d = numbersOf(start + 2), blended;
    for (size_t i = 0; i < blended.size(); i++) {
        float leaves = Slope(a[i], b[i], c[i], before, length) * length;
        float arrives = Slope(b[i], c[i], d[i], length, after) * length;
        float squared = t * t, cubed = squared * t;
        blended[i] = (2 * cubed - 3 * squared + 1) * b[i] + (cubed - 2 * squared + t) * leaves +
                     (3 * squared - 2 * cubed) * c[i] + (cubed - squared) * arrives;
    }
    return std::bit_cast<Pose>(blended);
}

Clip Motion::Play(const Figure& figure, float handsBehind) const {
    Clip clip{_name, {}};
    int frames = static_cast<int>(std::lround(_length * Clip::FramesPerSecond));
    for (int i = 0; i <= frames; i++) {
        float time = static_cast<float>(i) / Clip::FramesPerSecond;
        Pose pose = At(time);
        if (handsBehind > 0) pose.hands = At(time - handsBehind).hands;
        clip.frames.push_back(figure.Take(pose));
    }
    return clip;
}

}
